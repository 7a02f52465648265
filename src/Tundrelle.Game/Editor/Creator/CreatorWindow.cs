using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Game.Editor.Creator;

/// <summary>A window that the creator tab opens over the game.</summary>
public abstract class CreatorWindow : GuiScreen
{
    private const float BelowGoals = 320;

    /// <summary>Where a panel leaves the board free: in a wide view below the goals, in an upright one at the top.</summary>
    internal static GuiArea Beside(Gui gui, Vector2 size, float down = 0)
        => gui.Size.X > gui.Size.Y ? new(0, BelowGoals + down, size.X, size.Y) : new(gui.Size.X - size.X, down, size.X, size.Y);

    protected void Close() => Object.Destroy();
}
