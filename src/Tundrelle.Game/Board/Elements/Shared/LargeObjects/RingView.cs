using System.Globalization;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Cells;

namespace Tundrelle.Game.Board.Elements.Shared.LargeObjects;

/// <summary>Shows the parts of an ice cake or a big bomb. Their numbers change only when the candies arrive.</summary>
public sealed class RingView : Component
{
    /// <summary>With this many parts or fewer a big bomb's fuse burns.</summary>
    private const int LastParts = 3;

    private const float PunchSeconds = 0.3f;

    /// <summary>How long the other parts take to close the gap left by a full one.</summary>
    private const float CloseUpSeconds = 0.35f;

    private const float LargestPart = 1.1f;

    private readonly List<(SceneObject Part, int Color, int Shown)> _parts = [];
    private GamePlay _board = null!;

    /// <summary>The inactive model of a part, one unit wide, with the candy that it takes. Its copies are laid out around it.</summary>
    public SceneObject? Model { get => field.Live(); set; }

    /// <summary>The room for all parts.</summary>
    public Vector2 Area { get; set; }

    /// <summary>The height of a part that is one unit wide.</summary>
    public float PartHeight { get; set; } = 1;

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
        for (int i = 0; i < ring.Parts.Count; i++)
        {
            int color = ring.Parts[i].Color;
            var part = Model!.Clone(Model.Parent);
            part.Name = $"bomb{i + 1}";
            part.Active = ring.Counts[i] > 0;
            part.Find<Sprite>("body")!.PictureName = PartPicture + color;
            part.Find<Sprite>("body/candy")!.PictureName = Candy.PictureOf(color);
            var label = part.Find<Label>("body/counter")!;
            label.Style = label.Style with { Outline = World.Content.Templates.ColorOf($"candy{color}.line") };
            _parts.Add((part, color, ring.Counts[i]));
            ShowNumber(i);
        }
        foreach (var (part, place, size) in Arrangement())
            (part.LocalPosition, part.LocalScale) = (place, new Vector3(size, size, 1));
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
        body.ScaleTo(1.45f, PunchSeconds).Only(Axes.XY).Ease(Ease.InBack).OnEnd(() => Burst(part, color));
        return true;
    }

    private void Burst(SceneObject part, int color)
    {
        part.Active = false;
        _board.PlayClip(PartSound);
        _board.SpawnEffect(PartEffect + color, part.Position - Vector3.UnitZ);
        foreach (var (other, place, size) in Arrangement())
        {
            other.StopTweens();
            other.MoveLocalTo(place, CloseUpSeconds).Ease(Ease.OutBack);
            other.ScaleTo(size, CloseUpSeconds).Only(Axes.XY).Ease(Ease.OutBack);
        }
        ShowFuse();
    }

    /// <summary>Rows of the parts that are left, as large as the room lets them be.</summary>
    private IEnumerable<(SceneObject Part, Vector3 Place, float Size)> Arrangement()
    {
        SceneObject[] left = [.. _parts.Where(static part => part.Shown > 0).Select(static part => part.Part)];
        int rows = left.Length <= 3 ? 1 : left.Length <= 8 ? 2 : (int)MathF.Sqrt(left.Length);
        int columns = (left.Length + rows - 1) / rows;
        float size = MathF.Min(LargestPart, MathF.Min(Area.X / columns, Area.Y / rows / PartHeight));
        for (int i = 0; i < left.Length; i++)
        {
            int row = i / columns, inRow = Math.Min(columns, left.Length - row * columns);
            var step = new Vector3(i % columns - (inRow - 1) / 2f, PartHeight * ((rows - 1) / 2f - row), -0.02f * row);
            yield return (left[i], Model!.LocalPosition + size * step, size);
        }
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
