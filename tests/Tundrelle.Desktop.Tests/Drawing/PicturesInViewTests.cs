using System.Numerics;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Desktop.Tests.Drawing;

public sealed class PicturesInViewTests
{
    [Fact]
    public void Sprites_images_and_groups_count_if_they_are_seen()
    {
        var world = new World(new WorldOptions { WindowSize = new Vector2(360, 640) });
        AddSprite("sprite at the edge", x: 3); // the view ends at 2.8, and pictures reach half a unit to each side
        AddSprite("sprite beside the view", x: 4);
        AddSprite("clear sprite", x: 0).Color = Tint.Clear;
        var box = new SceneObject(world, "box");
        box.Add<Rectangle>().SizeDelta = new Vector2(50);
        box.Add<Image>().Picture = Square("image");
        new SceneObject(world, "group").Add<PictureGroup>().Pictures =
        [
            new PlacedPicture(Square("part"), Matrix3x2.Identity, Tint.White),
            new PlacedPicture(Square("part above the view"), Matrix3x2.CreateTranslation(0, 1000), Tint.White),
        ];
        world.Step();
        Assert.Equal(["image", "part", "sprite at the edge"], PicturesInView.Of(world).Select(static picture => picture.Name).Order());

        Sprite AddSprite(string name, float x)
        {
            var sprite = new SceneObject(world, name) { Position = new Vector3(x, 0, 0) }.Add<Sprite>();
            sprite.Picture = Square(name);
            return sprite;
        }
    }

    private static Picture Square(string name) => new("", name)
    {
        Pixels = new PicturePixels(1, 1),
        Size = new Vector2(100),
        DrawnSize = new Vector2(100),
    };
}
