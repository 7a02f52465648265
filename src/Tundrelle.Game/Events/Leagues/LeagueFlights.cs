using Tundrelle.Game.Events.Leagues.Displays;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.Leagues;

/// <summary>Shows on the map that points have reached the league.</summary>
public static class LeagueFlights
{
    private const int Group = HandOverFlight.Group;

    /// <summary>Seconds for which the player's frame waits for the flying stars of a newly won level.</summary>
    internal const float WalkDelay = 3;

    /// <summary>Seconds for which the map leaves the stars of a replay to themselves.</summary>
    private const float ReplaySeconds = 3.6f;

    private static LeaderBoardTournaments Kind => LeagueManager.instance.CurrentTournament;

    private static SceneObject? Map => EpisodeScreenManager.Running?.Object;

    /// <summary>Hands over the points of a five-level event.</summary>
    public static IEnumerator<Wait> LeagueTournamentRewardsAnim()
    {
        LeagueManager.instance.IncrementLeagueScoreLevel5();
        if (Map is not null && LeagueButton.IsShown(Kind))
            yield return EpisodeScreenManager.instance!.Start(HandOverFlight.To(LeagueButton.TemplateOf(Kind), Kind.Emblem()));
    }

    /// <summary>A star of a newly won level has landed on its button.</summary>
    internal static void OnStarLanded(int number, Vector3 place)
    {
        if (StarTournamentController.instance.isTournamentStarted)
            Fly(StarButton, place, number, isFirst: number == 1);
    }

    /// <summary>The stars that a replay has added.</summary>
    internal static void QueueReplayStars()
    {
        int stars = LeaguePoints.Current.StarsToAnimate;
        LeaguePoints.Current.StarsToAnimate = 0;
        if (stars > 0)
            EpisodeScreenManager.AddDetailsInPopupList(new(nameof(StartStarAnimationForCompletedLevel), PopupPriority.RuntimeCondition, () => StartStarAnimationForCompletedLevel(stars)));
    }

    private static SceneObject? StarButton => Map?.FindBelow(LeagueButton.NameOf(LeaderBoardTournaments.Star), alsoInactive: false);

    private static IEnumerator<Wait> StartStarAnimationForCompletedLevel(int stars)
    {
        if (StarButton is not { } button)
            yield break;
        int first = Group - stars + 1;
        for (int count = first; count <= Group; count++)
            Fly(button, Vector3.Zero, count, isFirst: count == first);
        yield return Wait.Seconds(ReplaySeconds);
    }

    /// <param name="isFirst">The button pulses with the first star alone.</param>
    private static void Fly(SceneObject? button, Vector3 from, int count, bool isFirst)
    {
        if (button is not null && Map is { World.IsHeadless: false } map)
            SlerpTournamentStar.Spawn(map, Kind.Emblem(), from).startAnimation(button.Find("img-icon")!, count, doScaleButton: isFirst);
    }
}
