using System.Numerics;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Tests.Visuals;

public class SmoothLineTests
{
    [Fact]
    public void The_curve_passes_through_its_points_without_corners_or_loops()
    {
        var line = new SmoothLine { Points = [new(0, 0), new(500, 100), new(510, 105), new(600, 400)] };
        for (int i = 0; i < line.Points.Length; i++)
        {
            Assert.Equal(0, Vector2.Distance(line.Points[i], line.PlaceAt(i)), 2);
            Assert.True(Vector2.Dot(line.At(i - 0.001f).Direction, line.At(i + 0.001f).Direction) > 0.999f);
        }
        for (float index = 1; index < 2; index += 0.05f)
            Assert.True(line.PlaceAt(index + 0.05f).X > line.PlaceAt(index).X);
    }
}
