using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Lessons;

/// <summary>
/// What a lesson's step fixes that the rules would otherwise leave to the level or to chance. A script sets a property by its
/// name in a "force" element; it may be a bool, an int, a cell, or a list of ints or of cells.
/// </summary>
public sealed record Forced
{
    public static Forced Nothing { get; } = new();

    /// <summary>The colours that a tapped colour bomb runs through, instead of the level's.</summary>
    public IReadOnlyList<int> BombColors { get; init; } = [];

    /// <summary>The colour of the doughnuts in every box that opens; 0 leaves it to the level.</summary>
    public int DoughnutColor { get; init; }

    /// <summary>Party packs give fixed prizes until this cell is tapped; see <see cref="Elements.PartyPack.LessonPrizes"/>.</summary>
    public CellPosition? PrizesUntilTap { get; init; }

    /// <summary>The first machine makes an ice cream for this cell, whatever its interval says.</summary>
    public CellPosition? IceCreamAt { get; init; }

    /// <summary>The colour of that ice cream.</summary>
    public int IceCreamColor { get; init; }

    /// <summary>The yeti's target.</summary>
    public CellPosition? SnowballAt { get; init; }

    /// <summary>The yeti freezes a row after this move, whatever his schedule says.</summary>
    public bool YetiFreezesRow { get; init; }

    /// <summary>A hit, and the thaw after the move, take all layers of snow off a cell.</summary>
    public bool SnowBreaksWhole { get; init; }

    /// <summary>Every small yeti jumps after this move, onto one of these cells.</summary>
    public IReadOnlyList<CellPosition> SmallYetiLandings { get; init; } = [];

    /// <summary>A long cascade gets no word of praise, because a card follows it.</summary>
    public bool NoPraise { get; init; }

    /// <summary>These settings stay in force when the lesson is over.</summary>
    public bool OutlivesLesson { get; init; }
}
