using System.Numerics;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Tests.Ui;

public class CanvasTests
{
    [Theory]
    [InlineData(720, 1280, 640, 1137.8)]
    [InlineData(900, 1200, 852, 1136)]
    [InlineData(800, 800, 1136, 1136)]
    [InlineData(1280, 720, 1271.6, 715.3)]
    [InlineData(1024, 768, 1240, 930)]
    public void The_canvas_fills_every_window(int width, int height, float canvasWidth, float canvasHeight)
    {
        var world = new World();
        var canvas = new SceneObject(world, "UICanvas");
        canvas.Add<Canvas>();
        world.View.WindowSize = new Vector2(width, height);
        Assert.Equal(canvasWidth, canvas.Rect!.Size.X, 0.1f);
        Assert.Equal(canvasHeight, canvas.Rect.Size.Y, 0.1f);
        Near(new Vector2(width, height), world.View.ToPixel(canvas.ToWorld(new Vector3(canvas.Rect.Max, 0))));
    }

    [Fact]
    public void Pixels_and_places_agree_and_a_layout_that_stays_upright_stands_between_bars()
    {
        var view = new World().View;
        view.StaysWide = false;
        view.WindowSize = new Vector2(1280, 640);
        Near(new Vector2(360, 640), view.Size);
        Near(new Vector2(460, 0), view.Corner);
        Near(new Vector2(460, 640), view.ToPixel(new Vector3(-2.8125f, 5, 0)));
        Near(new Vector2(-2.8125f, 5), view.ToWorld(new Vector2(460, 640)).AsVector2());
        view.StaysWide = null;
        Assert.True(view.IsLandscape);
    }

    private static void Near(Vector2 expected, Vector2 actual)
        => Assert.True(Vector2.Distance(expected, actual) < 0.01f, $"expected {expected}, got {actual}");
}
