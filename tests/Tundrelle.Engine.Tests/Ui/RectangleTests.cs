using System.Numerics;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Tests.Ui;

public class RectangleTests
{
    [Fact]
    public void Boxes_follow_their_parents_and_places_read_both_ways()
    {
        var world = new World();
        var parent = new SceneObject(world, "parent").Add<Rectangle>();
        parent.SizeDelta = new Vector2(640, 960);
        var child = new SceneObject(world, "child", parent.Object).Add<Rectangle>();
        child.AnchorMin = Vector2.Zero;
        child.AnchorMax = Vector2.One;
        child.SizeDelta = new Vector2(-40, -60);
        Assert.Equal(new Vector2(600, 900), child.Size);

        var corner = new SceneObject(world, "corner", parent.Object).Add<Rectangle>();
        corner.AnchorMin = corner.AnchorMax = Vector2.One;
        corner.AnchoredPosition = new Vector2(-10, -20);
        Assert.Equal(new Vector3(310, 460, 0), corner.Object.LocalPosition);

        parent.SizeDelta = new Vector2(1000, 500);
        Assert.Equal(new Vector3(490, 230, 0), corner.Object.LocalPosition);
        corner.Object.LocalPosition = new Vector3(0, 0, 0);
        Assert.Equal(new Vector2(-500, -250), corner.AnchoredPosition);
    }
}
