namespace Tundrelle.Desktop.Drawing;

/// <summary>
/// Fills an area from the top with rectangles. It remembers only the lower outline of what is placed, as steps from
/// left to right.
/// </summary>
internal sealed class Skyline(int width, int maxHeight)
{
    private readonly List<(int X, int Y, int Width)> _steps = [(0, 0, width)];

    /// <summary>How far down the area is filled.</summary>
    public int Height { get; private set; }

    /// <summary>Places a rectangle where its lower edge comes highest, or returns none if there is no room.</summary>
    public (int X, int Y)? Place(int itemWidth, int itemHeight)
    {
        var (bestStep, bestY) = (-1, maxHeight - itemHeight + 1);
        for (int i = 0; i < _steps.Count && _steps[i].X + itemWidth <= width; i++)
        {
            int y = TopAt(i, itemWidth);
            if (y < bestY)
                (bestStep, bestY) = (i, y);
        }
        if (bestStep < 0)
            return null;

        int x = _steps[bestStep].X;
        Cover(bestStep, x, bestY + itemHeight, itemWidth);
        Height = Math.Max(Height, bestY + itemHeight);
        return (x, bestY);
    }

    /// <summary>The highest place for a rectangle that begins at this step.</summary>
    private int TopAt(int step, int itemWidth)
    {
        var (right, y) = (_steps[step].X + itemWidth, 0);
        for (int i = step; i < _steps.Count && _steps[i].X < right; i++)
            y = Math.Max(y, _steps[i].Y);
        return y;
    }

    private void Cover(int step, int x, int y, int itemWidth)
    {
        int right = x + itemWidth;
        while (step < _steps.Count && _steps[step].X + _steps[step].Width <= right)
            _steps.RemoveAt(step);
        if (step < _steps.Count && _steps[step].X < right)
            _steps[step] = (right, _steps[step].Y, _steps[step].X + _steps[step].Width - right);
        _steps.Insert(step, (x, y, itemWidth));
    }
}
