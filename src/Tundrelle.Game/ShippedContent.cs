using Tundrelle.Engine.Storage;

namespace Tundrelle.Game;

/// <summary>What ships with the game, read once and shared by all worlds of a program.</summary>
public static class ShippedContent
{
    private static readonly Lazy<GameContent> s_content
        = new(static () => GameContent.Load(ContentRoot.Folder, typeof(ShippedContent).Assembly));

    public static GameContent All => s_content.Value;
}
