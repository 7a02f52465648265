using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map.Panels;

/// <summary>Slides the map's bars out of the window while a large popup covers the map, and back in afterwards.</summary>
public sealed class SlidingPanels : Component, IEveryTick
{
    /// <summary>A window counts if its name contains one of these.</summary>
    private static readonly string[] s_largeWindows =
        ["Boost", "_Complete", "Facebook-Inbox", "ThemeSale", "ShopScreen", "MapProgress", "Life-Refill", "StoryStep-", "Trophy", "GameUpdateScreen"];

    private SceneObject? _top;

    /// <summary>Null until the first tick after the map was shown: the bars may stand anywhere then.</summary>
    public bool? AreAway { get; private set; }

    public void Tick()
    {
        var stack = StackManager.instance;
        if (stack.PeekScreen() == _top)
            return;
        _top = stack.PeekScreen();
        bool isCovered = stack.GameWindowStack.Any(static window => s_largeWindows.Any(window.Name.Contains));
        if (isCovered != AreAway)
            Slide(isCovered);
    }

    /// <summary>The bars below are not active yet, so they cannot slide from here.</summary>
    protected override void OnEnable() => (_top, AreAway) = (null, null);

    private void Slide(bool away)
    {
        AreAway = away;
        // An open drawer reaches further than the bars slide.
        if (away)
            Object.GetBelow<SettingsPanel>()?.Close();
        Object.RestartTween(away ? "EPI-0" : "EPI-1", below: true);
    }
}
