namespace Tundrelle.Game.Ads.House.MoreGames;

/// <summary>Where the icons stand on their pages: in list order, row by row. A short list spreads over its page with fewer, larger cells.</summary>
internal readonly struct PageLayout
{
    private readonly int _columns;
    private readonly int _rows;
    private readonly int _count;
    private readonly bool _centresRows;

    public PageLayout(int columns, int rows, int count, bool centresRows)
    {
        _columns = Math.Clamp(count, 1, columns);
        _rows = Math.Clamp(DivideUp(count, _columns), 1, rows);
        (_count, _centresRows) = (count, centresRows);
    }

    public int Pages => DivideUp(_count, _columns * _rows);

    public Vector2 CellIn(Vector2 pageSize) => pageSize / new Vector2(_columns, _rows);

    /// <summary>The centre of a cell, from the centre of the first page.</summary>
    public Vector2 PlaceOf(int index, Vector2 pageSize)
    {
        var (page, onPage) = Math.DivRem(index, _columns * _rows);
        var (row, column) = Math.DivRem(onPage, _columns);
        int inRow = _centresRows ? Math.Min(_columns, _count - (index - column)) : _columns;
        return new Vector2(page * pageSize.X, 0) + CellIn(pageSize) * new Vector2(column - (inRow - 1) / 2f, (_rows - 1) / 2f - row);
    }

    private static int DivideUp(int count, int each) => (count + each - 1) / each;
}
