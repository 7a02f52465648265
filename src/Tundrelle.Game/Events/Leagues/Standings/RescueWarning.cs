using System.Globalization;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues.Standings;

/// <summary>
/// Shows the league points that a lost level would forfeit. Continuing leads to the rescue offer; any other way out loses the
/// level. Nothing in the game opens one.
/// </summary>
public abstract class RescueWarning : Popup, IWindowClosed, IPausesLevel
{
    private bool _isContinueButtonClicked;
    private float? _shownPoints;

    public Label txtScore { get; set; } = null!;

    public Toggle checkBox { get; set; } = null!;

    protected abstract LeagueController Controller { get; }

    protected abstract float ContinueDelay { get; }

    protected abstract float Points { get; }

    [Bound]
    public void OnSelectAllButtonPressed(bool state) => World.Preferences.SetInt(Controller.RescueKey, state ? 1 : 0);

    [Bound]
    public void OnContinuePressed() => Answer(() =>
    {
        _isContinueButtonClicked = true;
        Close();
    }, ContinueDelay);

    [Bound]
    public void OnClosePressed() => Answer(Close, delay: 0.5f);

    public void OnWindowClosed()
    {
        if (Only<GamePlayUI>.Instance is not { } hud)
            return;
        if (!_isContinueButtonClicked || !OpenOffer(hud))
            hud.OnGameRescueFinished(false, false);
    }

    /// <returns>False if the level has no offer.</returns>
    protected abstract bool OpenOffer(GamePlayUI hud);

    protected override void OnFirstFrame()
    {
        Only<GamePlayUI>.Instance?.AwaitRescue();
        InputController.instance.DisableInputForDelay(1);
        checkBox.IsOn = World.Preferences.GetInt(Controller.RescueKey) != 0;
        ShowPoints();
    }

    protected void ShowPoints()
    {
        float points = Points;
        if (points == _shownPoints)
            return;
        _shownPoints = points;
        txtScore.Text = points.ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>Warns of the points that the blast league would lose with the level.</summary>
public sealed class TournamentRescueScreen : RescueWarning
{
    protected override LeagueController Controller => TournamentController.instance;

    protected override float ContinueDelay => 0.5f;

    protected override float Points => LeaguePoints.Current.TournamentBlastCounter;

    /// <summary>This offer does not count among those of the session.</summary>
    protected override bool OpenOffer(GamePlayUI hud) => Open("RescueScreen-Ad") is not null;
}

/// <summary>Warns of the stars that the star league would lose with the level. On a replay only those above the earlier best count.</summary>
public sealed class StarTournamentRescueScreen : RescueWarning, IEveryTick
{
    private int _deductStarCount;

    protected override LeagueController Controller => StarTournamentController.instance;

    protected override float ContinueDelay => 0;

    protected override float Points => StarTournamentController.ScoreMultiplier * ((GamePlay.instance?.Outcome.starsInLevel ?? 0) - _deductStarCount);

    public void Tick() => ShowPoints();

    protected override bool OpenOffer(GamePlayUI hud) => hud.OpenRescueScreen();

    protected override void OnEnable()
        => _deductStarCount = UserProfile.instance?.GetLevelData(UserProfile.CurrentLevel, "") is { LevelScore: > 0 } record ? record.LevelStar : 0;
}
