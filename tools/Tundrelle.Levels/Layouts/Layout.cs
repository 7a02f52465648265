namespace Tundrelle.Levels.Layouts;

/// <summary>The figure of a board with lettered places.</summary>
/// <param name="grids">Equally large drawings, one sign for each cell. Those after the first mark further places on the same cells.</param>
public sealed class Layout(string name, SourceLine source, IReadOnlyList<string[]> grids)
{
    public string Name => name;

    public SourceLine Source => source;

    public IReadOnlyList<string[]> Grids => grids;

    /// <summary>Which outlines of a figure that is not symmetric are good ones; all when none is named.</summary>
    public IReadOnlyList<string> Chosen { get; init; } = [];

    /// <summary>The figure is drawn in rooms: connected cells of one sign.</summary>
    public bool HasRooms { get; init; }

    public int Rows => Grids[0].Length;

    public int Columns => Grids[0][0].Length;
}
