using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Tweens;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Screens;

/// <summary>A scene that shows what the game is made of, to see that all of it works.</summary>
public static class TestScene
{

    private static readonly TextStyle _title = new()
    {
        Top = Tint.White,
        Bottom = Tint.Parse("#FFE27A"),
        Outline = Tint.Parse("#32105E"),
        OutlineWidth = .12f,
        Shadow = Tint.Parse("#1A0F4580"),
        ShadowDrop = .06f,
        ShadowBlur = .05f,
    };

    public static void Build(World world)
    {
        var canvas = new SceneObject(world, "UICanvas");
        canvas.Add<Canvas>();
        Picture(canvas, "bg-map-1", Vector2.Zero, new Vector2(1138));
        Picture(canvas, "panel", new Vector2(0, -300), new Vector2(560, 360));
        Picture(canvas, "ribbon", new Vector2(0, -130), new Vector2(480, 110));
        Text(canvas, "Tundrelle", new Vector2(0, -122), 46);
        Picture(canvas, "btn_green", new Vector2(-120, -400), new Vector2(200, 90));
        Picture(canvas, "btn_blue", new Vector2(120, -400), new Vector2(200, 90)).Greyness = 1;
        Picture(canvas, "bar_back", new Vector2(0, -240), new Vector2(440, 44));
        var bar = Picture(canvas, "bar_fill", new Vector2(0, -240), new Vector2(424, 30));
        (bar.Kind, bar.Fill) = (ImageKind.Filled, .6f);
        var round = Picture(canvas, "coin", new Vector2(-180, -310), new Vector2(80));
        (round.Kind, round.FillDirection, round.Fill) = (ImageKind.Filled, FillDirection.Clockwise, .7f);
        string[] greetings = ["Καλημέρα", "こんにちは", "안녕하세요", "冰淇淋的世界"];
        for (int i = 0; i < greetings.Length; i++)
            Text(canvas, greetings[i], new Vector2(0, 500 - 56 * i), 44);
        Text(canvas, "12,345", new Vector2(60, -310), 40).IsNumber = true;
        for (int i = 1; i <= 7; i++)
            Drop(world, i);
        var sparks = new SceneObject(world, "sparks") { Position = new Vector3(0, 2, 0) };
        sparks.Add(new ParticleEmitter { Rate = 40, Loops = true, Speed = 2, Gravity = 3, Size = .3f, Picture = world.Content.Pictures.Find("star_on") });
    }

    private static void Drop(World world, int number)
    {
        var candy = new SceneObject(world, $"candy {number}") { Position = new Vector3((number - 4) * .75f, 7, 0) };
        candy.Add<Sprite>().PictureName = $"candies/Candy_{number}";
        candy.MoveTo(new Vector3((number - 4) * .75f, .5f, 0), 1).Ease(Ease.OutBounce).After(.1f * number);
    }

    private static Image Picture(SceneObject parent, string name, Vector2 place, Vector2 size)
    {
        var image = Box(parent, name, place, size).Add<Image>();
        image.PictureName = name;
        return image;
    }

    private static Label Text(SceneObject parent, string text, Vector2 place, float size)
    {
        var label = Box(parent, text, place, new Vector2(400, 60)).Add<Label>();
        (label.Text, label.Style, label.LetterSize) = (text, _title, size);
        return label;
    }

    private static SceneObject Box(SceneObject parent, string name, Vector2 place, Vector2 size)
    {
        var box = new SceneObject(parent.World, name, parent);
        var rectangle = box.Add<Rectangle>();
        rectangle.SizeDelta = size;
        rectangle.AnchoredPosition = place;
        return box;
    }
}
