using Tundrelle.Engine;

namespace Tundrelle.Game.Ui.Layout;

/// <summary>What kind of screen the player looks at.</summary>
public static class ScreenTest
{
    private const float ExtraTall = 1.9f;

    /// <summary>The window's height in parts of its width.</summary>
    public static float AspectRatio => World.Current.View.WindowSize.Y / World.Current.View.WindowSize.X;

    public static bool isDeviceExtraTall => AspectRatio > ExtraTall;
}
