namespace Tundrelle.Game.Board.State;

/// <summary>What lasts from one end-of-move sequence to the next; made anew when that sequence begins.</summary>
public sealed class TurnState
{
    /// <summary>A factor on every score; above 1 in a move made with some powers.</summary>
    public int PowerMultiplier { get; set; } = 1;

    /// <summary>Collectibles freed in the move; two or more earn a bonus.</summary>
    public int destroyedCollectibles { get; set; }

    /// <summary>The finder's last result held a square of four.</summary>
    public bool generateSquareMatch { get; set; }

    /// <summary>The girl has cheered at a collected candy.</summary>
    public bool isJumpDone { get; set; }

    /// <summary>A swap was resolved or a square found. Nothing reads it: <see cref="generateSquareMatch"/> alone decides on a plus candy.</summary>
    public bool shouldGenerateSquareMatch { get; set; }
}
