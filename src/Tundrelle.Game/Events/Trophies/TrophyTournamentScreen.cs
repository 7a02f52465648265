using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Tweens;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Trophies;

/// <summary>The ladder of the three crowns. Its bar rises after a win and drains after a loss.</summary>
public sealed class TrophyTournamentScreen : Popup
{
    public const string WindowName = "TrophyTournament";
    public const string LossWindowName = "Trophy_Loss";

    /// <summary>0 while the warning is due, 1 once it is shown.</summary>
    internal const string LossKey = "TrophyLoassPopup";

    private const float FillSeconds = 0.75f;
    private const float DrainDelay = 1.5f;
    private const float DrainSeconds = 1;

    private bool _closesItself;
    private int _litSteps = -1;

    /// <summary>The one-time warning that a loss costs the gold crown. It has no ladder.</summary>
    public bool isLossScreen { get; set; }

    public Image greenBar { get; set; } = null!;

    /// <summary>Rides on the end of the bar and holds its sparks.</summary>
    public SceneObject tip { get; set; } = null!;

    public Label MainButton { get; set; } = null!;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.instance;

    [Bound]
    public void OnOKButtonPressed()
    {
        if (!_closesItself)
            Answer(Close, 0);
    }

    protected override void OnEnable()
    {
        Object.PlaySound("StartSound");
        World.Preferences.SetInt(TrophyTournamentManager.SeenKey, 1);
        Trophies.TrophyTournamentStartStopEvent += OnStartStop;
        FirebaseController.analytics.LogScreenName(isLossScreen ? ScreenName.trophy_tournament_downgrade : ScreenName.trophy_tournament_upgrade);
        if (isLossScreen)
            World.Preferences.SetInt(LossKey, 1);
    }

    protected override void OnDisable() => Only<TrophyTournamentManager>.Instance?.TrophyTournamentStartStopEvent -= OnStartStop;

    protected override void OnFirstFrame()
    {
        if (isLossScreen)
            return;
        for (int crown = 1; crown <= 3; crown++)
            RewardIcon.Fill(Rung(crown).FindBelow("PowerContent")!, Trophies.RewardsOf(crown));
        var (shown, status) = (Trophies.TrophyStatusCount, Trophies.GetTrophyStatus());
        SetBar(FillOf(shown));
        if (shown < status)
            Start(Climb(shown, status));
        else if (status == 0 && shown > 0)
            Start(Drain(shown));
    }

    private static float FillOf(int wins) => wins < 1 ? 0 : Math.Min(1, 0.1f + (wins - 1) * 0.225f);

    private SceneObject Rung(int crown) => Object.FindBelow($"rung-{crown}")!;

    private void OnStartStop(bool isStart)
    {
        if (!isStart)
            Close();
    }

    /// <summary>Fills the bar, and lights the steps that it has reached and the highest crown among them.</summary>
    private void SetBar(float fill)
    {
        greenBar.Fill = fill;
        tip.Rect!.AnchorMin = tip.Rect.AnchorMax = new Vector2(fill, 0.5f);
        int wins = TrophyTournamentManager.LongestSeries;
        while (FillOf(wins) > fill && wins > 0)
            wins--;
        if (wins == _litSteps)
            return;
        _litSteps = wins;
        for (int step = 1; step <= TrophyTournamentManager.LongestSeries; step++)
            Object.FindBelow($"step-{step}")!.Find("reached")!.Active = step <= wins;
        for (int crown = 1; crown <= 3; crown++)
            Rung(crown).Find("held")!.Active = crown == TrophyTournamentManager.CrownOf(wins);
    }

    private IEnumerator<Wait> MoveBar(int from, int to, float seconds, string sparks)
    {
        tip.Find(sparks)!.Active = true;
        for (float time = 0; time < seconds; time += World.Delta)
        {
            SetBar(float.Lerp(FillOf(from), FillOf(to), MathF.Sin(time / seconds * MathF.PI / 2)));
            yield return Wait.NextFrame;
        }
        SetBar(FillOf(to));
        tip.Find(sparks)!.Active = false;
    }

    /// <summary>After a win that earns a crown the screen closes by itself, and the crown's popup follows. Otherwise the player closes it.</summary>
    private IEnumerator<Wait> Climb(int shown, int status)
    {
        _closesItself = status % 2 == 1;
        InputController.instance.DisableInputForDelay(2 * FillSeconds + (_closesItself ? 0.5f : 0));
        yield return Wait.Seconds(FillSeconds);
        Trophies.TrophyStatusCount = status;
        Object.PlaySound("TR_Barfill");
        yield return Start(MoveBar(shown, status, FillSeconds, "BarFillParticle"));
        if (!_closesItself)
            yield break;
        var rung = Rung(TrophyTournamentManager.CrownOf(status));
        Object.PlaySound("TR_TrophyCollect");
        rung.RestartTween("won", below: true);
        rung.FindBelow("crown_unlock")!.Active = true;
        EpisodeScreenManager.AddDetailsInPopupList(
            PopupQueue.Window(Trophy_Reward.WindowName, PopupPriority.RuntimeCondition).OnlyIf(static () => Trophies.GetTrophyStatus() > 0));
        yield return Wait.Seconds(0.5f);
        Close();

        // The next popup may have a button where the player was about to press this one's.
        InputController.instance.DisableInputForDelay(1);
    }

    private IEnumerator<Wait> Drain(int shown)
    {
        InputController.instance.DisableInputForDelay(3);
        Trophies.TrophyStatusCount = 0;
        Object.FindBelow("txt-rule")!.Get<Label>()!.setTextWithID("txt_trophyLost");
        Object.PlaySound("TR_BarEmpty");
        yield return Wait.Seconds(DrainDelay);
        yield return Start(MoveBar(shown, 0, DrainSeconds, "BarEmptyParticle"));
    }
}
