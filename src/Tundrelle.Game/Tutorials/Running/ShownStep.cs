using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Tutorials.Scripts;

namespace Tundrelle.Game.Tutorials.Running;

/// <summary>A step on the board as it now lies: its cells, the input that it takes, and what completes it.</summary>
public sealed class ShownStep
{
    private readonly GamePlay _board;
    private int _taps;

    public ShownStep(GamePlay board, LessonStep step)
    {
        (_board, Step) = (board, step);
        List<BlockManager> accepted = IsAiming && board.Powers.Armed is { } power && IsChoiceFree(power) ? [.. board.Cells.Where(power.Accepts)] : [];
        Targets = accepted.Count > 0 ? [board.World.Looks.Pick(accepted)] : CellsAt(step.Cells);
        Lit = [.. CellsAt(step.BrightCells), .. accepted, .. board.Cells.Where(cell => step.LitCodes.Contains(cell._BlockType.Value))];
        Lit.UnionWith([.. from cell in Lit from element in board.Elements.Present from part in element.WholeAt(cell) select part]);
    }

    public LessonStep Step { get; }

    /// <summary>The cells of the move that is shown.</summary>
    public IReadOnlyList<BlockManager> Targets { get; }

    /// <summary>The bright cells. Objects that are larger than a cell are lit whole.</summary>
    public HashSet<BlockManager> Lit { get; }

    private bool IsAiming => Step.Task is StepTask.PickWithPower or StepTask.UsePower;

    public List<BlockManager> CellsAt(IEnumerable<CellPosition> places)
        => [.. places.Select(place => _board.CellAt(place.Row, place.Column)).OfType<BlockManager>()];

    /// <summary>Why the player could not do this step; null when he can.</summary>
    public string? FindObstacle()
    {
        if (Step.BrightCells.Where(place => _board.CellAt(place.Row, place.Column) is null).ToList() is [var missing, ..])
            return $"there is no cell {missing.Row}_{missing.Column}";
        return Step.Task switch
        {
            StepTask.Swap when !CanSwap(Targets[0], Targets[1]) => "the two cells cannot be swapped",
            StepTask.Swap when !MakesMatch() => "the swap would not make its match",
            StepTask.Tap when Targets[0]._Candy?.Kind is not { } kind || kind != CandyKind.ColorBomb && !kind.Has(Trait.Fires) => "there is nothing to tap",
            StepTask.PressPower when _board.Powers.Find(Step.Power) is not { CanBeTaught: true } power || !_board.Cells.Any(power.Accepts) => "the power has nothing to work on",
            _ when IsAiming && (Targets is not [var target] || _board.Powers.Armed?.Accepts(target) != true) => "no armed power takes the cell",
            _ => null,
        };
    }

    public bool TakesPress(BlockManager cell) => Step.Task is StepTask.AnySwap or StepTask.FreeMoves || IsAiming || Targets.Contains(cell);

    /// <inheritdoc cref="ILesson.Allows"/>
    public bool Allows(BlockManager cell, BlockManager? other) => Step.Task switch
    {
        StepTask.Swap => other is not null && Targets.Contains(cell) && Targets.Contains(other),
        StepTask.AnySwap => other is not null,
        StepTask.Tap => other is null && Targets.Contains(cell),
        StepTask.FreeMoves => true,
        _ => IsAiming && other is null,
    };

    /// <summary>Counts the cue; true when it completes the step.</summary>
    public bool Take(LessonCue cue) => Step.Task switch
    {
        StepTask.Swap or StepTask.AnySwap => cue == LessonCue.SwapBegan,
        StepTask.Tap => cue == LessonCue.Tapped && ++_taps == Step.Taps,
        StepTask.PressPower => cue == LessonCue.PowerArmed,
        StepTask.PickWithPower => cue == LessonCue.PowerPicked,
        StepTask.UsePower => cue == LessonCue.PowerUsed,
        _ => cue == Step.Until,
    };

    /// <summary>The step names no cell, or the player has spent it on the power's first pick.</summary>
    private bool IsChoiceFree(AimedPower power) => Step.Cells.Count == 0 || power.IsCommitted && !CellsAt(Step.Cells).Exists(power.Accepts);

    private bool CanSwap(BlockManager one, BlockManager other)
        => Targets.All(static cell => cell is { _BlockType.IsPlayable: true, _Candy: { } candy } && candy.Kind.Has(Trait.Swaps))
            && one._AdjacentBlocks.Contains(other) && _board.StickBetween(one, other) is null;

    private bool MakesMatch()
    {
        var candies = CellsAt(Step.Match).ConvertAll(cell => (cell == Targets[0] ? Targets[1] : cell == Targets[1] ? Targets[0] : cell)._Candy);
        return candies.TrueForAll(candy => candy is not null && candy.Matches(candies[0]!));
    }
}
