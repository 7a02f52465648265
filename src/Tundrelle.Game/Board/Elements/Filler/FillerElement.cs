using Tundrelle.Game.Board.Elements.IceCream;
using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Filler;

/// <summary>Ice-cream machines. Each interval that is due turns a plain candy into an ice cream; the machines take turns at making them.</summary>
public sealed class FillerElement : Element
{
    private const float TurnSeconds = 2.5f;

    /// <summary>Time to read the lesson's words before the machine starts.</summary>
    private const float LessonSeconds = 1;

    /// <summary>The level that introduces the machines is designed for a first ice cream of this colour on this cell.</summary>
    private static readonly (int Row, int Column, int Color) s_introduction = (5, 2, 2);

    /// <summary>The machine that makes the next ice cream.</summary>
    private int _nextMachine;

    /// <summary>The machine whose light comes on next.</summary>
    private int _nextLight;

    /// <summary>The level's first ice cream was made.</summary>
    private bool _hasBegun;

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.IceCreamFiller, Clicks | FallenPast | Heavy | HammerProof | SparedByChocolate | BarsBags)];

    public override IEnumerable<int> FileIds => [115];

    public override long State => _nextMachine;

    private CountList Intervals => field ??= new(Level.Counters.IceCreamFillers);

    public override LevelDocument Vary(LevelDocument level, Chance chance)
        => level with { Counters = level.Counters with { IceCreamFillers = [chance.Range(1, 4), chance.Range(0, 6)] } };

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateIceCreamFillerCandy(candy);

    public FillerPiece GenerateIceCreamFillerCandy(Candy candy)
        => Board.Dress(candy, new FillerPiece(Intervals.Next()), CandyKind.IceCreamFiller, CandyLook.IceFiller);

    internal IEnumerator<Wait>? TakeTurn()
    {
        if (Board.Outcome.gameComplete)
            return null;
        var fillers = Board.All<FillerPiece>();
        return fillers is [var first, ..] && Board.Forced.IceCreamAt is { } place && Board.CellAt(place.Row, place.Column) is { } target
            ? Demonstrate(first, Board.Forced.IceCreamColor, target) : Work(fillers);
    }

    /// <summary>Makes the ice cream of a lesson. It is an extra one: the machines keep their order, and the level's fixed first one is still to come.</summary>
    private IEnumerator<Wait> Demonstrate(FillerPiece machine, int color, BlockManager target)
    {
        Board.Lesson?.Notice(LessonCue.FillerStarted);
        machine.ShowLight(true);
        yield return Wait.Seconds(LessonSeconds);
        machine.ShowLight(false);
        Board.Pending.Run(machine.placeIceCream(color, target));
        yield return Wait.Seconds(TurnSeconds);
        yield return Board.Start(Board.Settle());
    }

    private IEnumerator<Wait> Work(List<FillerPiece> fillers)
    {
        var candidates = Board.GetNormalBlocks();
        bool hasPlaced = false;
        foreach (var filler in fillers)
        {
            if (Series.IsDue(filler.Interval, Board.Counters.MovesMade))
            {
                var machine = Next(fillers, ref _nextMachine);
                _nextLight = _nextMachine;
                hasPlaced |= Produce(machine, candidates);
            }
            else if (Series.IsDue(filler.Interval, Board.Counters.MovesMade + 1))
            {
                Next(fillers, ref _nextLight).ShowLight(true);
                Board.PlayClip("iceBagProcessDone");
            }
        }
        if (!hasPlaced)
            yield break;
        yield return Wait.Seconds(TurnSeconds);
        yield return Board.Start(Board.Settle());
    }

    /// <summary>The list may have become shorter since the position was set: a frog can crush a machine.</summary>
    private static FillerPiece Next(List<FillerPiece> fillers, ref int position)
    {
        var filler = fillers[position % fillers.Count];
        position = (position + 1) % fillers.Count;
        return filler;
    }

    private bool Produce(FillerPiece machine, List<BlockManager> candidates)
    {
        machine.ShowLight(false);
        if (candidates.Count == 0)
            return false;
        var target = World.Rules.Pick(candidates);
        int color = Board.Elements.Get<IceCreamElement>().getIceCreamAsPerProb();
        if (!_hasBegun && UserProfile.CurrentLevel == FirstLevels.Of("filler")
            && Board.CellAt(s_introduction.Row, s_introduction.Column) is { } drawn && candidates.Contains(drawn))
        {
            (target, color) = (drawn, s_introduction.Color);
        }
        _hasBegun = true;
        candidates.Remove(target);
        Board.Pending.Run(machine.placeIceCream(color, target));
        return true;
    }
}
