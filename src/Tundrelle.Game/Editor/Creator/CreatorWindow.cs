using Tundrelle.Game.Editor.Controls;

namespace Tundrelle.Game.Editor.Creator;

/// <summary>A window that the creator tab opens over the game.</summary>
public abstract class CreatorWindow : GuiScreen
{
    protected void Close() => Object.Destroy();
}
