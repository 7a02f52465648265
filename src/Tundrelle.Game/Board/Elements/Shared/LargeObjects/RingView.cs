using System.Globalization;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Elements.Shared.LargeObjects;

/// <summary>Shows the parts of an ice cake or a big bomb. Their numbers follow the rules when the candies have arrived.</summary>
public sealed class RingView : Component
{
    /// <summary>With no more parts than these a big bomb's fuse burns.</summary>
    private const int LastParts = 3;

    private const float PunchSeconds = 0.3f;

    private readonly List<(SceneObject Part, int Color, int Shown)> _parts = [];
    private GamePlay _board = null!;

    /// <summary>The inactive model of a part, one unit wide. Its copies are laid out around it.</summary>
    public SceneObject? Model { get => field.Live(); set; }

    /// <summary>The room for all parts.</summary>
    public Vector2 Area { get; set; }

    /// <summary>The picture of a part, without its colour's number.</summary>
    public string PartPicture { get; set; } = "";

    /// <summary>The effect of a part that is full, without its colour's number.</summary>
    public string PartEffect { get; set; } = "";

    [NamesContent(ContentKind.Sound)]
    public string PartSound { get; set; } = "";

    /// <summary>Shown, and shaken, when only the last parts are left.</summary>
    public SceneObject? Spark { get => field.Live(); set; }

    public Vector3 PlaceOf(int part) => _parts[part].Part.Position;

    public void Fill(GamePlay board, RingggManager ring)
    {
        _board = board;
        int count = ring.Parts.Count;
        int rows = count <= 3 ? 1 : count <= 8 ? 2 : (int)MathF.Sqrt(count);
        int columns = (count + rows - 1) / rows;
        float size = MathF.Min(1, MathF.Min(Area.X / columns, Area.Y / rows));
        for (int i = 0; i < count; i++)
        {
            int row = i / columns, inRow = Math.Min(columns, count - row * columns), color = ring.Parts[i].Color;
            var part = Model!.Clone(Model.Parent);
            part.Name = $"bomb{i + 1}";
            part.LocalPosition = Model.LocalPosition + size * new Vector3(i % columns - (inRow - 1) / 2f, (rows - 1) / 2f - row, -0.02f * row);
            part.LocalScale = new Vector3(size, size, 1);
            part.Active = ring.Counts[i] > 0;
            part.Find<Sprite>("body")!.PictureName = PartPicture + color;
            var label = part.Find<Label>("body/counter")!;
            label.Style = label.Style with { Outline = World.Content.Templates.ColorOf($"candy{color}.line") };
            _parts.Add((part, color, ring.Counts[i]));
            ShowNumber(i);
        }
        ShowFuse();
    }

    /// <summary>Shows one less on a part; true when that bursts it.</summary>
    public bool CountDown(int index)
    {
        var (part, color, shown) = _parts[index];
        _parts[index] = (part, color, --shown);
        ShowNumber(index);
        var body = part.Find("body")!;
        body.StopTweens();
        body.LocalScale = Vector3.One;
        if (shown > 0)
        {
            body.PunchScale(new Vector3(0.28f, 0.28f, 0), PunchSeconds, vibrations: 3);
            return false;
        }
        body.ScaleTo(1.45f, PunchSeconds).Only(Axes.XY).Ease(Ease.InBack).OnEnd(() => destroyBombAfterPunch(part, color));
        return true;
    }

    private void destroyBombAfterPunch(SceneObject part, int color)
    {
        part.Active = false;
        _board.PlayClip(PartSound);
        _board.SpawnEffect(PartEffect + color, part.Position - Vector3.UnitZ);
        ShowFuse();
    }

    private void ShowNumber(int index)
    {
        var (part, _, shown) = _parts[index];
        part.Find<Label>("body/counter")!.Text = shown > 0 ? shown.ToString(CultureInfo.InvariantCulture) : "";
    }

    private void ShowFuse()
    {
        if (Spark is not { Active: false } spark || _parts.Count(static part => part.Shown > 0) > LastParts)
            return;
        spark.Active = true;
        Get<StateMachine>()?.SetTrigger("startShake");
    }
}
