using System.Numerics;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Desktop.Tests.Drawing;

public sealed class PictureShapeTests
{
    [Theory]
    [InlineData(200f, new float[] { 0, 20, 170, 200 })]
    [InlineData(25f, new float[] { 0, 10, 10, 25 })]
    [InlineData(100f, new float[] { 0, 20, 70, 100 })]
    public void Margins_keep_their_size_as_long_as_they_fit(float width, float[] edges)
    {
        var shape = PanelAcross(width);
        Assert.Equal(edges, new float[] { 0, 20, 70, 100 }.Select(at => MathF.Round(shape.X(at), 3)));
        Assert.Equal(edges.Select(edge => width - edge), new float[] { 0, 20, 70, 100 }.Select(at => MathF.Round((shape with { FlipX = true }).X(at), 3)));
    }

    [Theory]
    [InlineData(200f, 20f, 70f)]
    [InlineData(60f, 40f, 50f)]
    public void A_strip_between_margins_is_stretched_but_never_squeezed(float width, float left, float right)
    {
        var shape = PanelAcross(width);
        Assert.Equal((left, right), shape.ShownColumns(20, 70));
        Assert.Equal((0, 20), shape.ShownColumns(0, 20));
        Assert.Equal((left, right), (shape with { Size = new Vector2(100, width) }).ShownRows(20, 70));
    }

    private static PictureShape PanelAcross(float width)
    {
        var picture = new Picture("ui", "panel")
        {
            Pixels = new PicturePixels(100, 100),
            Size = new Vector2(100),
            DrawnSize = new Vector2(100),
            Margins = new Margins(20, 20, 30, 30),
        };
        return new PictureShape(picture, Vector2.Zero, new Vector2(width, 100), 1, FlipX: false, FlipY: false);
    }
}
