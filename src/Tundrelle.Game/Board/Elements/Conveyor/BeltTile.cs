using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Elements.Conveyor;

/// <summary>The ground of a conveyor cell. Where two belts cross it belongs to one of them, and the other leaves it alone.</summary>
internal sealed class BeltTile(BlockManager cell)
{
    private readonly SceneObject _tile = cell._Block.World.Spawn("Prefabs/GamePlay/Belt", cell._Block);
    private BeltView? _owner;

    public void GiveTo(BeltView belt, float angle) => (_owner, _tile.LocalAngle) = (belt, angle);

    public void Show(BeltView belt, string picture)
    {
        if (belt == _owner)
            _tile.Get<Sprite>()!.PictureName = picture;
    }

    /// <param name="picture">Empty for no glow.</param>
    public void Glow(BeltView belt, string picture)
    {
        if (belt == _owner && _tile.Find<Sprite>("glow") is { } glow)
            (glow.PictureName, glow.Object.Active) = (picture, picture.Length > 0);
    }
}
