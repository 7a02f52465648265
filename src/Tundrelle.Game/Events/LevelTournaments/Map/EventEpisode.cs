using Tundrelle.Game.Events.LevelTournaments.Windows;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Special;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.LevelTournaments.Map;

/// <summary>The map on which the levels of a run stand.</summary>
internal sealed class EventEpisode : SpecialEpisode
{
    public override bool IsOpen => NowPlaying.IsTournament;

    public override string Title => LocaleManager.instance.GetTextFromID(Run.tournamentType == TournamentTypes.Level_5 ? "txtEvent_5" : "txtEvent_10");

    public override string BoostWindow => Run.Window("Boost");

    public override string? EventButtons => Run.tournamentType == TournamentTypes.Level_5 ? "Parts/LevelEvents/MapSign_5" : "Parts/LevelEvents/MapSign_10";

    private static LevelTournamentManager Manager => LevelTournamentManager.instance;

    private static LevelTournament Run => Manager.CurrentTournamentDetails!;

    private static bool IsMissed => NowPlaying.IsTournament && !Manager.IsWon && LevelTournamentTimer.instance.Left == TimeSpan.Zero;

    /// <summary>The time has run out while the map is shown.</summary>
    public static void QueueEnd()
        => EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(nameof(OpenClosedPopup), PopupPriority.RuntimeCondition, OpenClosedPopup).OnlyIf(static () => IsMissed));

    public override void OnChestPressed() => StackManager.instance.SpawnUIScreen(Run.Window("Rewards"));

    public override void Leave() => LevelTournamentManager.LeaveTournamentLevels();

    public override IEnumerator<Wait>? Conclude(SpecialMap map) => Manager.IsWon ? CallLevelTournamentCompletePopup(map) : IsMissed ? OpenClosedPopup() : null;

    /// <summary>For a prize that was not paid on the run's own map.</summary>
    public static IEnumerator<Wait> OpenPrize()
    {
        InputController.instance.DisableInput();
        yield return Manager.Start(HandOverPoints());
        InputController.instance.DisableInputForDelay(0.5f);
        if (Manager.IsWon)
            StackManager.instance.SpawnUIScreen(Run.Window("Complete"));
    }

    private static IEnumerator<Wait> CallLevelTournamentCompletePopup(SpecialMap map)
    {
        yield return Wait.Seconds(1);
        yield return Manager.Start(HandOverPoints());
        yield return map.Start(map.OnEventComplete());
        if (Manager.IsWon)
            StackManager.instance.SpawnUIScreen(Run.Window("Complete"));
    }

    private static IEnumerator<Wait> OpenClosedPopup()
    {
        InputController.instance.DisableInput();
        yield return Manager.Start(HandOverPoints());
        InputController.instance.DisableInputForDelay(0.5f);
        StackManager.instance.SpawnUIScreen(LevelTournament_closed.WindowName);
    }

    private static IEnumerator<Wait> HandOverPoints()
    {
        if (Run.tournamentType != TournamentTypes.Level_5)
            yield break;
        foreach (var bank in PointBank.All(World.Current).Where(static bank => bank.IsRunning()))
            yield return Manager.Start(bank.HandOver());
    }
}
