using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Events.Slots;

/// <summary>
/// Shows that the points of a five-level event reach a tournament. The event's map has no side panels, so a stand-in for the button
/// takes them. On the regular map, where it would cover other buttons, nothing flies.
/// </summary>
internal static class HandOverFlight
{
    /// <summary>How many emblems fly together.</summary>
    public const int Group = 3;

    private const float Pause = 0.3f;

    public static IEnumerator<Wait> To([NamesContent(ContentKind.Template)] string buttonTemplate, [NamesContent(ContentKind.Picture)] string emblem)
    {
        if (EpisodeScreenManager.Running is not { Object: var map } || NowPlaying.IsRegular)
            yield break;
        var place = map.World.Spawn("Parts/Leagues/ButtonPlace", map);
        try
        {
            var button = map.World.Spawn(buttonTemplate, place);
            place.SetLayerBelow(Layers.Screens);
            yield return Wait.Seconds(Pause);
            for (int count = 1; count <= Group && map.Active && !map.World.IsHeadless; count++)
                SlerpTournamentStar.Spawn(map, emblem, Vector3.Zero).startAnimation(button.Find("img-icon")!, count);
            yield return Wait.Seconds(SlerpTournamentStar.Seconds + Pause);
        }
        finally
        {
            place.Destroy();
        }
    }
}
