using Tundrelle.Game.Board.Elements.Jar;
using Tundrelle.Game.Board.Elements.Shared.Collectors;

namespace Tundrelle.Game.Board.Elements.Pretzel;

public sealed class PretzelPiece : GatheringPiece
{
    public override string Picture => "collectors/pretzel";

    public override void OnCounted(BlockManager cell, bool increase)
    {
        Board.SpawnEffect("pretzel_collect", cell._Block.Position with { Z = -1 });
        Board.Elements.Find<JarElement>()?.Feed(cell, this);
    }
}
