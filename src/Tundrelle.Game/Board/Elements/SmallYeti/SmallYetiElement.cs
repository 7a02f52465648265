using Tundrelle.Game.Board.Elements.Yeti;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.SmallYeti;

/// <summary>The small yetis that the yeti throws onto the board, and the count of those still to defeat.</summary>
public sealed class SmallYetiElement : Element
{
    private const Objective Goal = Objective.SecondBoss;
    private const int UsualInterval = 5;
    private const int DefeatScore = 5000;

    /// <summary>For each small yeti, once at least two have fallen.</summary>
    private const int Bonus = 1000;

    /// <summary>With no small yeti on the board, the next one comes after this many moves.</summary>
    private const int ReplacementMoves = 2;

    private const float FallSeconds = SmallYetiView.SwaySeconds + SmallYetiView.DropSeconds + 0.1f;

    private Series _intervals = new([UsualInterval]);
    private int _defeated;

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.Bug, Taken | StopsFalls | StopsSlides | SparedByChocolate | BarsFrogs | BarsIceBags | PassedByMonsters)];

    /// <summary>Small yetis still to defeat; 0 in a level that does not ask for them.</summary>
    public int smallYetiCounter => Board.Counters.Left[(int)Goal];

    public override long State => smallYetiCounter * 100 + _defeated;

    public override LevelDocument Vary(LevelDocument level, Chance chance)
    {
        level = new YetiElement().Vary(level, chance);
        var yeti = level.Bosses.Yeti with { Attacks = [new WeightedId((int)Snowball.SmallYeti, chance.Range(1, 8))] };
        return level with { Bosses = level.Bosses with { Yeti = yeti, SmallYetiMoves = [chance.Range(1, 5), chance.Range(1, 5)] } };
    }

    /// <summary>Turns a candy or special into a small yeti, unless a board object took the cell while the snowball flew.</summary>
    public SmallYetiPiece? generateSmallYeti(BlockManager blk)
        => blk._BlockType.IsPlayable && blk._Candy is { } candy && (candy.IsPlain || candy.Piece is null || candy.Kind.Has(Power))
            ? Board.Dress(candy, new SmallYetiPiece(_intervals.Take()), CandyKind.Bug)
            : null;

    /// <summary>A single fallen small yeti earns no bonus yet, but counts towards the next one.</summary>
    public void PayBonus()
    {
        if (_defeated < 2)
            return;
        Board.AddScore(_defeated * Bonus);
        _defeated = 0;
    }

    public override int Worth(BlockManager cell) => cell._Candy?.Piece is SmallYetiPiece ? 30 : 0;

    public override int WorthBeside(BlockManager cell, int color) => Worth(cell);

    /// <summary>While the level is read: it asks for this many, each with his own interval.</summary>
    internal void AskFor(int count)
    {
        Board.Counters.Left[(int)Goal] = count;
        Board.Goals.AddSlot(Goal, "yati-objective-image");
        _intervals = new([.. Level.Bosses.SmallYetiMoves.Concat(Enumerable.Repeat(UsualInterval, count)).Take(count)]);
    }

    /// <summary>He falls off the board, and then his column closes up. Only in a level that asks for small yetis does he count.</summary>
    internal IEnumerator<Wait> Defeat(SmallYetiPiece fallen, BlockManager cell)
    {
        Board.AddScore(DefeatScore);
        _defeated++;
        fallen.Figure?.Fall(Board.Object);
        Board.PlayClip("smallYetiDeathSound");
        cell.Empty();
        Board.Start(Board.RecycleThisCandy(fallen.Candy, false));
        var yeti = Board.Elements.Find<YetiElement>();
        bool counts = smallYetiCounter > 0;
        if (counts)
            Board.Goals.Add(Goal, -1);
        yeti?.LoseSmallYeti(isLast: counts && smallYetiCounter == 0);
        yield return Wait.Seconds(FallSeconds);
        Board.Work.LookAgain(cell);
        yield return Board.Pending.RunWhenStill(Board.Settle());
        if (smallYetiCounter > 0 && !Board.Has<SmallYetiPiece>())
            yeti?.Schedule.SetNext(Board.Counters.MovesMade, ReplacementMoves);
    }
}
