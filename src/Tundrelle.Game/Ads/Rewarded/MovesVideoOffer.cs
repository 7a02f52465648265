using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Ads.Rewarded;

/// <summary>The "+n" button at the moves counter. It appears at most once in a level, when the moves left reach a threshold.</summary>
public sealed class MovesVideoOffer : LevelOffer, IEveryTick
{
    private const string ShowCount = StoredKeys.ExtraMoveVideoTooltipShowCount;
    private const string UsedCount = StoredKeys.ExtraMoveVideoTooltipUsedCount;

    private bool _wasOffered;
    private bool _isOffered;

    public SceneObject Button { get; set; } = null!;

    public Label movescount { get; set; } = null!;

    public int movesToAdd { get; private set; }

    [Bound]
    public void WatchVideoForMovesButtonClick() => AnswerWithVideo(() =>
    {
        GameProcess.instance?.OtherVideoWatched = true;
        World.Preferences.AddInt(UsedCount);
        UserProfile.ReportShare(UserProperty.ACC_ExtMoveVidTltipP, UsedCount, ShowCount);
        UserProfile.CallTestToast(UsedCount, ("ExtMoveVidTltipP", UsedCount, ShowCount));
        GamePlayUI.instance.IncreaseMoves(movesToAdd);
    });

    public void Tick() => Button.Active = _isOffered && !GamePlayUI.instance.IsSettingsOpen
        && GamePlay.instance is { Outcome.IsDecided: false, Session.levelResultCalled: false };

    protected override void OnEnable()
    {
        _wasOffered = _isOffered = false;
        LevelScreenEvents.Current.MoveSpent += OnMoveSpent;
        LevelScreenEvents.Current.MovesComing += DisableMovesVideoButton;
        LevelScreenEvents.Current.CheckforVideoMoves = () => _isOffered && RewardedVideo.IsAvailable(AdPlacement.GamePlayMoves);
    }

    protected override void OnDisable()
    {
        LevelScreenEvents.Current.MoveSpent -= OnMoveSpent;
        LevelScreenEvents.Current.MovesComing -= DisableMovesVideoButton;
        LevelScreenEvents.Current.CheckforVideoMoves = null;
    }

    private void OnMoveSpent(int movesLeft)
    {
        // Pairs such as "10-5": the moves left, and the moves that a video then adds.
        var pair = FirebaseController.remoteConfig.gameplay_watch_video_moves_condition.Split(',')
            .Select(static text => RemoteConfig.Numbers(text.Replace('-', ','))).FirstOrDefault(numbers => numbers is [var left, _] && left == movesLeft);
        if (movesLeft == 0)
            DisableMovesVideoButton();
        else if (pair is [_, var moves])
            EnableMovesVideoButton(moves);
    }

    private void EnableMovesVideoButton(int moves)
    {
        if (GamePlayUI.instance.PowerCombo?.PowerComboButton?.Active == true)
            return;
        movesToAdd = moves;
        movescount.Text = $"+{moves}";
        if (_wasOffered || !RewardedVideo.IsAvailable(AdPlacement.GamePlayMoves))
            return;
        _wasOffered = _isOffered = true;
        UserProfile.CountAndReportShare(UserProperty.ACC_ExtMoveVidTltipP, UsedCount, ShowCount);
    }

    private void DisableMovesVideoButton() => _isOffered = false;
}
