using Tundrelle.Game.Board.Match;

namespace Tundrelle.Game.Board.Specials;

/// <summary>
/// Makes the special of a match: from the examined cell's candy if that is plain or a ghost, otherwise from the first plain
/// one of the match, which then stays while the examined one goes in its place.
/// </summary>
internal sealed class Creation(GamePlay board)
{
    public IEnumerator<Wait> Run(BlockManager cell, SpecialType type, List<List<BlockManager>> match, bool byMove, bool afterFlight)
    {
        if (cell._Candy is { Kind: CandyKind.Ghost } && type == SpecialType.ColorBomb)
            type = SpecialType.Wrapped;
        if (cell._Candy is { Kind: CandyKind.Plain or CandyKind.Ghost })
        {
            Pay(type);
            yield return board.Start(board.AddPowerEffectToCandy(cell, type, downgrade: true, generatedByMove: byMove, isFromAnim: afterFlight && byMove));
            yield break;
        }
        foreach (var list in match)
        {
            int at = list.FindIndex(static other => other._Candy is { IsPlain: true });
            if (at < 0)
                continue;
            Pay(type);
            yield return board.Start(board.AddPowerEffectToCandy(list[at], type, downgrade: true, generatedByMove: byMove));
            list.RemoveAt(at);
            list.Add(cell);
            yield break;
        }
        match[0].Add(cell);
    }

    private void Pay(SpecialType type) => board.AddScore(type switch
    {
        SpecialType.StripeUp or SpecialType.StripeSide => 120,
        SpecialType.Wrapped => 250,
        SpecialType.ColorBomb => 200,
        SpecialType.Plus => 400,
        _ => 0,
    });
}
