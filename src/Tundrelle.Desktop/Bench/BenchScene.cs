using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Desktop.Bench;

/// <summary>A busy moment of a level: 400 moving sprites on the board, 200 particles and the texts above it.</summary>
internal sealed class BenchScene
{
    private const int Columns = 20;
    private const int Rows = 20;

    private static readonly TextStyle s_style = new()
    {
        Bottom = Tint.Parse("#FFE27A"),
        Outline = Tint.Parse("#32105E"),
        OutlineWidth = .12f,
        Shadow = Tint.Parse("#1A0F4580"),
        ShadowDrop = .06f,
        ShadowBlur = .05f,
    };

    private readonly World _world;
    private readonly List<SceneObject> _candies = [];
    private readonly Label _score;
    private int _frame;

    public BenchScene(World world)
    {
        _world = world;
        var canvas = new SceneObject(world, "canvas");
        canvas.Add<Canvas>();
        AddBox(canvas, Vector2.Zero, new Vector2(1138)).Add<Image>().PictureName = "bg-map-1";
        AddCandies();
        var sparks = new SceneObject(world, "sparks");
        sparks.Add(new ParticleEmitter
        {
            Picture = world.Content.Pictures.Find("star_on"),
            Burst = 200, Limit = 200, Life = 1000, Speed = .5f, Size = .2f, Fade = Curve.One,
        });
        for (int i = 0; i < 12; i++)
            AddText(canvas, $"Goal {i}", new Vector2(i % 4 * 150 - 225, 540 - i / 4 * 50));
        _score = AddText(canvas, "0", new Vector2(0, 390));
        _score.IsNumber = true;
    }

    public World World => _world;

    public void Move()
    {
        _frame++;
        for (int i = 0; i < _candies.Count; i++)
            _candies[i].LocalAngle = 10 * MathF.Sin((_frame + i) * .05f);
        _score.Text = (_frame * 20).ToString();
    }

    private void AddCandies()
    {
        for (int i = 0; i < Columns * Rows; i++)
        {
            var candy = new SceneObject(_world, "candy")
            {
                Position = new Vector3((i % Columns - (Columns - 1) / 2f) * .28f, (i / Columns - (Rows - 1) / 2f) * .37f, 0),
                LocalScale = new Vector3(.6f),
            };
            candy.Add<Sprite>().PictureName = $"candies/Candy_{i % 7 + 1}";
            _candies.Add(candy);
        }
    }

    private static Label AddText(SceneObject canvas, string text, Vector2 place)
    {
        var label = AddBox(canvas, place, new Vector2(140, 50)).Add<Label>();
        (label.Text, label.Style) = (text, s_style);
        return label;
    }

    private static SceneObject AddBox(SceneObject canvas, Vector2 place, Vector2 size)
    {
        var box = new SceneObject(canvas.World, "box", canvas);
        var rectangle = box.Add<Rectangle>();
        rectangle.SizeDelta = size;
        rectangle.AnchoredPosition = place;
        return box;
    }
}
