using Tundrelle.Levels;
using Tundrelle.Levels.Layouts;

namespace Tundrelle.Play.Tests.Levels;

internal static class Boards
{
    /// <summary>A filling on the lettered places of a grid.</summary>
    public static Filling Fill(string grid, string statements)
    {
        var layout = LayoutReader.Read($"layout test\n{grid}", "test.layout")[0];
        return new(layout, "only", layout.Source, [.. SourceLine.Of(statements, "test.layout").SelectMany(static line => line.Statements)]);
    }
}
