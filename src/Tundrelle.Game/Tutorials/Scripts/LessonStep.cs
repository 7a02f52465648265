using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tutorials.Scripts;

/// <summary>What a step asks of the player.</summary>
public enum StepTask
{
    /// <summary>Only the OK button ends the step.</summary>
    None,
    Swap,
    AnySwap,
    Tap,
    PressPower,

    /// <summary>The first cell of a power that needs two.</summary>
    PickWithPower,
    UsePower,

    /// <summary>Any moves, until the board reports <see cref="LessonStep.Until"/>.</summary>
    FreeMoves,
}

/// <summary>Pictures that a cell shows behind its candy and over the candy's foot, in place of its own; empty for none.</summary>
public sealed record CellLining(CellPosition Cell, string Behind, string Front);

/// <summary>One step of a script; content/lessons/README.md explains the attributes behind these properties.</summary>
public sealed record LessonStep
{
    /// <summary>The target of <see cref="Then"/> and <see cref="Skip"/> that ends the lesson.</summary>
    public const string End = "end";

    public int Line { get; init; }

    public string Name { get; init; } = "";

    public StepTask Task { get; init; }

    /// <summary>The two cells of a swap, or the cell of a tap. Empty for a power: every cell that it accepts.</summary>
    public IReadOnlyList<CellPosition> Cells { get; init; } = [];

    /// <summary>Cells that hold equal candies once the swap is made.</summary>
    public IReadOnlyList<CellPosition> Match { get; init; } = [];

    public int Taps { get; init; }

    public int Power { get; init; }

    public LessonCue? Until { get; init; }

    /// <summary>The step shows only once the board has reported this; moves are free until then.</summary>
    public LessonCue? After { get; init; }

    /// <summary>The step shows as soon as the board reports this, in the middle of a move; its buttons wait for the still board.</summary>
    public LessonCue? During { get; init; }

    /// <summary>Seconds between the still board and the step.</summary>
    public float Wait { get; init; }

    /// <summary>Seconds for which the step shows before it takes a move.</summary>
    public float OpensAfter { get; init; }

    /// <summary>Bright cells besides those of the task and the match.</summary>
    public IReadOnlyList<CellPosition> Lit { get; init; } = [];

    /// <summary>Cells that have one of these codes when the step shows are bright too.</summary>
    public IReadOnlyList<int> LitCodes { get; init; } = [];

    /// <summary>Objects at the edges of cells that are bright too, by the beginnings of their names.</summary>
    public IReadOnlyList<string> Marks { get; init; } = [];

    public IReadOnlyList<CellPosition> Pulse { get; init; } = [];

    public IReadOnlyList<CellLining> Linings { get; init; } = [];

    /// <summary>Seconds until the hand appears; null for no hand.</summary>
    public float? Hand { get; init; }

    /// <summary>Seconds for which the hand presses before it drags.</summary>
    public float Press { get; init; }

    public string? Text { get; init; }

    /// <summary>The template that shows instead of the speech box.</summary>
    public string? Card { get; init; }

    public Vector2 At { get; init; }

    public Vector2 WideAt { get; init; }

    public IReadOnlyList<string> HudShown { get; init; } = [];

    public IReadOnlyList<string> HudPulsed { get; init; } = [];

    /// <summary>Seconds for which the OK button closes the input gate; null for no button.</summary>
    public float? Ok { get; init; }

    /// <summary>Seconds for which the words stay after OK, or after the power's use.</summary>
    public float Stays { get; init; }

    public string? Skip { get; init; }

    /// <summary>The skip button of the step before stays through this one, if that step ended before the button had appeared.</summary>
    public bool KeepsLateSkip { get; init; }

    public string? Then { get; init; }

    /// <summary>A hand rests on this cell after the step, unless the player came here by skipping.</summary>
    public CellPosition? LeavesHand { get; init; }

    public Forced Forced { get; init; } = Forced.Nothing;

    public IEnumerable<CellPosition> BrightCells => Cells.Concat(Match).Concat(Lit).Concat(Pulse).Distinct();

    /// <summary>Free moves without words leave the screen as it is.</summary>
    public bool IsSeen => Task != StepTask.FreeMoves || Text is not null || Card is not null;
}
