namespace Tundrelle.Content.Art;

/// <summary>
/// Fills an area from the top with rectangles. It remembers only the lower outline of what is placed, as steps from
/// left to right.
/// </summary>
internal sealed class Skyline(int width, int maxHeight)
{
    private readonly List<(int X, int Y, int Width)> steps = [(0, 0, width)];

    /// <summary>How far down the area is filled.</summary>
    public int Height { get; private set; }

    /// <summary>Places a rectangle where its lower edge comes highest, or returns none if there is no room.</summary>
    public (int X, int Y)? Place(int itemWidth, int itemHeight)
    {
        var (bestStep, bestY) = (-1, maxHeight - itemHeight + 1);
        for (var i = 0; i < steps.Count && steps[i].X + itemWidth <= width; i++)
        {
            var y = TopAt(i, itemWidth);
            if (y < bestY)
                (bestStep, bestY) = (i, y);
        }
        if (bestStep < 0)
            return null;

        var x = steps[bestStep].X;
        Cover(bestStep, x, bestY + itemHeight, itemWidth);
        Height = Math.Max(Height, bestY + itemHeight);
        return (x, bestY);
    }

    /// <summary>The highest place for a rectangle that begins at this step.</summary>
    private int TopAt(int step, int itemWidth)
    {
        var (right, y) = (steps[step].X + itemWidth, 0);
        for (var i = step; i < steps.Count && steps[i].X < right; i++)
            y = Math.Max(y, steps[i].Y);
        return y;
    }

    private void Cover(int step, int x, int y, int itemWidth)
    {
        var right = x + itemWidth;
        while (step < steps.Count && steps[step].X + steps[step].Width <= right)
            steps.RemoveAt(step);
        if (step < steps.Count && steps[step].X < right)
            steps[step] = (right, steps[step].Y, steps[step].X + steps[step].Width - right);
        steps.Insert(step, (x, y, itemWidth));
    }
}
