using System.Numerics;
using Tundrelle.Engine;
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
        var canvas = new SceneObject(world, "UICanvas") { LocalScale = new Vector3(10 / 1136f) };
        string[] greetings = ["Tundrelle", "Καλημέρα", "こんにちは", "안녕하세요", "冰淇淋"];
        for (int i = 0; i < greetings.Length; i++)
        {
            var label = new SceneObject(world, greetings[i], canvas) { LocalPosition = new Vector3(0, 480 - 70 * i, 0) };
            label.Add<Rectangle>();
            label.Add(new Label { Text = greetings[i], Style = _title, Size = 56 });
            label.LocalScale = new Vector3(.2f);
            label.ScaleTo(Vector3.One, 1).After(.1f * i);
        }
    }
}
