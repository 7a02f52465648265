using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Match;

namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    /// <summary>
    /// Makes the special of a match: from the examined cell's candy if that is plain, otherwise from the first plain one
    /// of the match. Afterwards the lists hold exactly the candies to remove.
    /// </summary>
    public IEnumerator<Wait> AddPowerEffectToProperCandy(BlockManager blockItem, SpecialType PowerType,
        List<List<BlockManager>> MatchBlockList, bool isSwipe)
    {
        if (blockItem._Candy is { IsPlain: true })
        {
            yield return Start(AddPowerEffectToCandy(blockItem, PowerType));
            yield break;
        }
        foreach (var list in MatchBlockList)
        {
            int at = list.FindIndex(static cell => cell._Candy is { IsPlain: true });
            if (at < 0)
                continue;
            yield return Start(AddPowerEffectToCandy(list[at], PowerType));
            list.RemoveAt(at);
            list.Add(blockItem);
            yield break;
        }
        MatchBlockList[0].Add(blockItem);
    }

    /// <summary>Turns the candy on a cell into a special.</summary>
    public IEnumerator<Wait> AddPowerEffectToCandy(BlockManager Block, SpecialType PowerType)
    {
        if (Block._Candy is not { } candy)
            yield break;
        candy.Kind = PowerType switch
        {
            SpecialType.StripeUp => CandyKind.StripeUp,
            SpecialType.StripeSide => CandyKind.StripeSide,
            SpecialType.Wrapped => CandyKind.Wrapped,
            SpecialType.ColorBomb => CandyKind.ColorBomb,
            SpecialType.Plus => CandyKind.Plus,
            _ => candy.Kind,
        };
        if (candy.Kind == CandyKind.ColorBomb)
            candy.Look = CandyLook.Chocolate;
    }
}
