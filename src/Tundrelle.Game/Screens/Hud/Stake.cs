using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>In the order in which their badges are shown.</summary>
public enum StakeKind
{
    Trophy,
    Ghost,
    Star,
    Blast,
    Gift,
    Level_5,
}

/// <summary>Something that the player loses with the running level. The rescue offer and the quit confirmation warn of it.</summary>
/// <param name="Badge">Built on Parts/Rescue/Stake. A component of its own fills it.</param>
public sealed record Stake(StakeKind Kind, [NamesContent(ContentKind.Template)] string Badge, Func<bool> IsAtStake)
{
    /// <summary>A picture of 440 x 240 that takes the place of the popup's upper half.</summary>
    [NamesContent(ContentKind.Template)]
    public string? Panel { get; init; }

    /// <summary>When the panel shows, if that is not whenever the badge does.</summary>
    public Func<bool>? ShowsPanel { get; init; }

    /// <summary>Fills the places of a strip from the first on.</summary>
    /// <returns>The badges.</returns>
    internal static List<SceneObject> ShowBadges(IEnumerable<SceneObject> places) =>
    [
        .. LevelScreenEvents.Current.Stakes.Where(static stake => stake.IsAtStake()).OrderBy(static stake => stake.Kind)
            .Zip(places, static (stake, place) => stake.Show(stake.Badge, place)),
    ];

    /// <returns>False when no stake has a panel to show.</returns>
    internal static bool ShowPanel(SceneObject place)
    {
        var stake = LevelScreenEvents.Current.Stakes.Find(static stake => stake.Panel is not null && (stake.ShowsPanel ?? stake.IsAtStake)());
        stake?.Show(stake.Panel!, place);
        return stake is not null;
    }

    private SceneObject Show(string template, SceneObject place) => place.SpawnPart(template, Kind.ToString());
}
