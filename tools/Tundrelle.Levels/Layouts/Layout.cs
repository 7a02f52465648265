namespace Tundrelle.Levels.Layouts;

/// <summary>The figure of a board with lettered places, and the ways to fill them.</summary>
/// <param name="Grids">Equally large drawings, one sign for each cell. Those after the first mark further places on the same cells.</param>
public sealed record Layout(string Name, SourceLine Source, IReadOnlyList<string[]> Grids)
{
    public int Rows => Grids[0].Length;

    public int Columns => Grids[0][0].Length;

    public List<Filling> Fillings { get; } = [];
}
