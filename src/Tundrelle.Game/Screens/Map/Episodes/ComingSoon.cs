using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map.Episodes;

/// <summary>The page beyond the last episode. While it is open, the map's title says so too.</summary>
public sealed class ComingSoon : MapMessage, IWindowClosed
{
    public void OnWindowClosed() => EpisodeScreen.instance?.PagingForComingSoon(isOpen: false);

    protected override void OnEnable() => EpisodeScreen.instance?.PagingForComingSoon(isOpen: true);
}
