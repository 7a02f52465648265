using Tundrelle.Desktop.Drawing;

namespace Tundrelle.Desktop.Tests.Drawing;

public sealed class SkylineTests
{
    [Fact]
    public void Rectangles_never_overlap_and_fill_most_of_the_area()
    {
        const int width = 1000, height = 700;
        var random = new Random(5);
        var room = new Skyline(width, height);
        bool[,] taken = new bool[width, height];
        int area = 0;
        for (int i = 0; i < 900; i++)
        {
            var (across, down) = (random.Next(1, 200), random.Next(1, 200));
            if (room.Place(across, down) is not { } corner)
                continue;
            area += across * down;
            for (int x = corner.X; x < corner.X + across; x++)
            {
                for (int y = corner.Y; y < corner.Y + down; y++)
                {
                    Assert.False(taken[x, y]);
                    taken[x, y] = true;
                }
            }
        }
        Assert.InRange(area, width * height * 3 / 4, width * height);
    }
}
