using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board.Powers;

/// <summary>Adds one to the count badge of every candy like the tapped one. Where the level makes no use of a badge it earns only points.</summary>
internal sealed class PlusOnePower(GamePlay board) : AimedPower(board, PowerId.PlusOne)
{
    private const int Score = 2000;
    private const int CandyScore = 250;

    /// <summary>The flight of the sugar from the tapped candy to the others.</summary>
    private const float SugarSeconds = 0.55f;

    private const float RestSeconds = 0.2f;

    public override bool CanBeTaught => Board.Rules.orderNo.Count > 0 || Board.Cells.Any(static cell => cell._Candy?.Kind == CandyKind.WaterDrop);

    public override bool Accepts(BlockManager cell) => Holds(cell, CandyKind.Plain, CandyKind.Pretzel, CandyKind.WaterDrop);

    public override IEnumerator<Wait> Strike(BlockManager cell)
    {
        Record(UpdatedLevelDataField.SugarSurge);
        Board.AddScore(Score);
        var targets = Board.GetAllSameTypedObject(cell._Candy!.Color, isFromPower: true, cell._Candy.Look);
        ShowSugar(cell, targets);
        yield return Wait.Seconds(SugarSeconds);
        Board.PlayClip(GamePlaySounds.countIncrease, limit: true);
        foreach (var target in targets)
        {
            Board.updateCandyCount(target, 1);
            Board.AddScore(CandyScore);
        }
        yield return Wait.Seconds(RestSeconds);
    }

    private void ShowSugar(BlockManager source, List<BlockManager> targets)
    {
        Board.PlayClip(GamePlaySounds.plusOnePower);
        var start = source._Block.Position with { Z = -5 };
        if (Board.SpawnEffect("sugar surge", start) is null)
            return;
        foreach (var target in targets)
        {
            var end = target._Block.Position with { Z = start.Z };
            var top = (start + end) / 2 + new Vector3(0, 0.5f + 0.15f * Vector3.Distance(start, end), 0);
            Board.SpawnEffect("sugar grain", start)?.MoveAlong(SugarSeconds, top, end).Ease(Ease.InOutSine)
                .OnEnd(() => Board.SpawnEffect("sugar landing", end));
        }
    }
}
