using Tundrelle.Game.Board.Elements.Shared.Collectors;

namespace Tundrelle.Game.Board.Elements.WaterDrop;

public sealed class WaterDropPiece : GatheringPiece
{
    public const string Drop = "collectors/water-drop";

    public override string Picture => Drop;

    public override IEnumerator<Wait> BeforeRemoval(List<BlockManager> queue) => new Pouring(Board, queue).DropProcess();
}
