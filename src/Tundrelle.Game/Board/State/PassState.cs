namespace Tundrelle.Game.Board.State;

/// <summary>What one step of the cascade remembers, so that each thing happens once in it; made anew for every step.</summary>
public sealed class PassState
{
    /// <summary>Candies whose removal has begun.</summary>
    public HashSet<Candy> destroyedObject => field ??= [];

    /// <summary>Cells whose candies flew together into a special.</summary>
    public CellSet collectedToOneBlocks { get; } = new();

    /// <summary>Where those candies are seen to have gone. Only effects ask.</summary>
    public Dictionary<Candy, BlockManager> Gathered => field ??= [];

    /// <summary>Cells whose layers were hit.</summary>
    public CellSet downgradedBlocks { get; } = new();

    public HashSet<StickManager> downgradedSticks => field ??= [];

    /// <summary>Cells that line effects started from or passed.</summary>
    public CellSet GetEntireLineBlockList { get; } = new();

    /// <summary>Cells that the admission rule has already judged.</summary>
    public CellSet checkedForAdding { get; } = new();

    /// <summary>Candies that passed a teleport during the side fill.</summary>
    public HashSet<Candy> DoneTeleportForThisCol => field ??= [];

    public HashSet<int> colsWithRays => field ??= [];

    public HashSet<int> rowsWithRays => field ??= [];

    /// <summary>Sounds that are heard once in a step.</summary>
    public HashSet<string> doneAudios => field ??= [];

    /// <summary>A destruction pass had something to remove.</summary>
    public bool haveMatch { get; set; }

    /// <summary>A large object has left the board, so its cells are filled before the step goes on.</summary>
    public bool hasFreedCells { get; set; }

    /// <summary>The match sound was decided.</summary>
    public bool ping { get; set; }

    /// <summary>The sound of a new special was played.</summary>
    public bool powerGenerated { get; set; }

    /// <summary>Two colour bombs were swapped together.</summary>
    public bool isFromTwoRainbow { get; set; }

    public bool isCnadyLandSoundPlayed { get; set; }

    public bool wallnutBreakFullDone { get; set; }

    public bool wallnutBreakHalfDone { get; set; }

    /// <summary>How many collected things were heard; each sounds a little higher.</summary>
    public int hitCount { get; set; }
}
