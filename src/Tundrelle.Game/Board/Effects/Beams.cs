using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Effects;

/// <summary>The beam of a striped candy: covers its row or column from edge to edge of the board, with a comet from the candy to each end.</summary>
internal sealed class Beams(GamePlay board)
{
    private const float Overshoot = 0.5f;

    /// <summary>Units of the board per second.</summary>
    public const float CometSpeed = 26;

    public void Show(BlockManager source, bool isColumn, string effect, Tint glow)
    {
        BlockManager from = source, to = source;
        foreach (var cell in board.Cells)
        {
            if (!cell._BlockType.HasGround || (isColumn ? cell._ColumnID != source._ColumnID : cell._RowID != source._RowID))
                continue;
            if (isColumn ? cell._RowID > from._RowID : cell._ColumnID < from._ColumnID)
                from = cell;
            if (isColumn ? cell._RowID < to._RowID : cell._ColumnID > to._ColumnID)
                to = cell;
        }
        var middle = (from._Block.Position + to._Block.Position) / 2;
        if (board.SpawnEffect(effect, middle with { Z = -2.55f }) is not { } ray)
            return;
        float length = Vector3.Distance(from._Block.LocalPosition, to._Block.LocalPosition) + GamePlay.ObjectBaseScale + Overshoot;
        float place = Vector3.Distance(from._Block.LocalPosition, source._Block.LocalPosition) + (GamePlay.ObjectBaseScale + Overshoot) / 2;
        var beam = ray.Children[0];
        Stretch(beam.Find("core")!, length);
        Stretch(beam.Find("white wave (1)")!, length).Color = glow;
        beam.Find<ParticleEmitter>("sparks")!.ShapeSize = new Vector2(length, 0.4f);
        var comets = beam.Find("ice cold stripe")!;
        comets.LocalPosition = new Vector3(place - length / 2, 0, 0);
        foreach (var comet in comets.GetAll<ParticleEmitter>())
        {
            comet.Color = glow;
            comet.Life = (comet.Direction.Low == 0 ? length - place : place) / CometSpeed;
        }
    }

    private static Sprite Stretch(SceneObject part, float length)
    {
        var sprite = part.Get<Sprite>()!;
        sprite.Size = new Vector2(length, sprite.Size!.Value.Y);
        return sprite;
    }
}
