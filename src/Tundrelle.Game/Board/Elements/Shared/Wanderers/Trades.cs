namespace Tundrelle.Game.Board.Elements.Shared.Wanderers;

/// <summary>A wandering piece trades places with the candy of another cell. Gravity and the cascade then look at both cells.</summary>
internal static class Trades
{
    private const float PassageSeconds = 0.5f;
    private const float Swallowed = 0.05f;

    /// <summary>Lets two candies change places. The cells change at once, and the candies follow after a delay.</summary>
    public static void Trade(this GamePlay board, BlockManager from, BlockManager to, float seconds, float delay = 0)
    {
        var piece = from._Candy!.Object;
        piece.LocalPosition = piece.LocalPosition with { Z = -0.1f };
        board.SetObjectInBlock(from._Candy, to, seconds, delay);
        board.SetObjectInBlock(to._Candy, from, seconds, delay);
        Exchange(board, from, to);
    }

    /// <summary>Lets two candies change places through a teleport. Each shrinks into its own end and grows out of the other.</summary>
    public static IEnumerator<Wait> TradeThroughTeleport(this GamePlay board, BlockManager entry, BlockManager exit)
    {
        var mouth = Vector3.UnitY * GamePlay.ObjectBaseScale / 2;
        (BlockManager Cell, Vector3 Mouth)[] ends = [(entry, entry._Block.LocalPosition - mouth), (exit, exit._Block.LocalPosition + mouth)];
        foreach (var end in ends)
            Slide(end.Cell._Candy!, end.Mouth, Swallowed, Ease.InBack);
        yield return Wait.Seconds(PassageSeconds);

        Exchange(board, entry, exit);
        foreach (var end in ends)
        {
            if (end.Cell._Candy is not { } candy)
                continue;
            candy.Object.StopTweens();
            candy.Object.LocalPosition = end.Mouth;
            Slide(candy, end.Cell._Block.LocalPosition, 1, Ease.OutBack);
        }
        yield return Wait.Seconds(PassageSeconds);
    }

    private static void Exchange(GamePlay board, BlockManager first, BlockManager second)
    {
        (first._Candy, second._Candy) = (second._Candy, first._Candy);
        foreach (var cell in (ReadOnlySpan<BlockManager>)[first, second])
        {
            cell._BlockType = cell._BlockType.Filled;
            board.Work.LookAgain(cell);
        }
    }

    private static void Slide(Candy candy, Vector3 place, float scale, Ease ease)
    {
        candy.Object.MoveLocalTo(place, PassageSeconds).Ease(ease);
        candy.Object.ScaleTo(scale, PassageSeconds).Ease(ease).Only(Axes.XY);
    }
}
