using Tundrelle.Engine.Storage;

namespace Tundrelle.Game.Tests;

/// <summary>The shipped content with twelve fixed first levels, so that redrawing a level breaks no test of a screen.</summary>
internal static class TestContent
{
    public static GameContent All { get; } = ShippedContent.All with
    {
        Files = ShippedContent.All.Files.With(Path.Combine(AppContext.BaseDirectory, "FixedLevels")),
    };
}
