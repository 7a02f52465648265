using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Screens.Map.Panels;

public enum MapSide
{
    Left,
    Right,
}

/// <summary>A feature's button in a side panel of the map.</summary>
/// <param name="Name">The name of the spawned object.</param>
/// <param name="Template">Built on Parts/Map/SideButton, with the feature's own component for the click.</param>
/// <param name="IsShown">Asked a few times a second; a hidden button leaves no gap. Null shows it always.</param>
public sealed record SideButton(MapSide Side, string Name, [NamesContent(ContentKind.Template)] string Template, Func<bool>? IsShown = null)
{
    /// <summary>All others belong to the regular map, as their popups do.</summary>
    public bool StaysInThemeEpisode { get; init; }
}
