using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.Powers;

/// <summary>Adds one to the count badge of every candy like the tapped one. Where the level makes no use of a badge it earns only points.</summary>
internal sealed class PlusOnePower(GamePlay board) : AimedPower(board, PowerId.PlusOne)
{
    private const int Score = 2000;
    private const int CandyScore = 250;

    private const float RestSeconds = 0.2f;

    public override bool CanBeTaught => Board.Rules.orderNo.Count > 0 || Board.Cells.Any(static cell => cell._Candy?.Kind == CandyKind.WaterDrop);

    public override bool Accepts(BlockManager cell) => Holds(cell, CandyKind.Plain, CandyKind.Pretzel, CandyKind.WaterDrop);

    public override IEnumerator<Wait> Strike(BlockManager cell)
    {
        Record(UpdatedLevelDataField.SugarSurge);
        Board.AddScore(Score);
        var targets = Board.GetAllSameTypedObject(cell._Candy!.Color, isFromPower: true, cell._Candy.Look);
        Board.PlayClip(GamePlaySounds.plusOnePower);
        Board.SpawnEffect("sugar surge", cell._Block.Position with { Z = -5 });
        foreach (var target in targets)
        {
            Board.SpawnEffect("sugar landing", target._Block.Position with { Z = -5 });
            Board.updateCandyCount(target, 1);
            Board.AddScore(CandyScore);
            yield return Wait.NextFrame;
        }
        yield return Wait.Seconds(RestSeconds);
    }
}
