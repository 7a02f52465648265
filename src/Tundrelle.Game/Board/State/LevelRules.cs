using Tundrelle.Game.Board.Gravity;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.State;

/// <summary>What the level asks and allows; written when the level is read and shortened as its orders are filled.</summary>
public sealed class LevelRules
{
    /// <summary>Which kinds of objective are still open.</summary>
    public bool[] objectives { get; } = new bool[Enum.GetValues<Objective>().Length];

    /// <summary>The kinds still to collect; 0 to 6 are the colours 1 to 7.</summary>
    public List<int> orderNo { get; } = [];

    /// <summary>How many of each kind.</summary>
    public List<int> orderCounts { get; } = [];

    public int targetScore { get; set; } = -1;

    /// <summary>The scores for one, two and three stars.</summary>
    public int[] starTarget { get; set; } = new int[3];

    public LevelMode mode { get; set; }

    /// <summary>Seconds run out instead of moves.</summary>
    public bool IsTimed => mode == LevelMode.Time;

    public int totalJelly { get; set; }

    public int totalStone { get; set; }

    /// <summary>The sticks that still stand.</summary>
    public List<StickManager> groupOfStick { get; } = [];

    /// <summary>The chains of teleports, each as entry, exit, entry, exit in falling order.</summary>
    public List<List<BlockManager>> teleportObjectsList { get; } = [];

    /// <summary>For each chain, all cells along which candies fall through it.</summary>
    public List<FallPath> teleportColumns { get; } = [];

    /// <summary>Cells under objects that lie over several cells.</summary>
    public HashSet<BlockManager> coveredCells { get; } = [];

    /// <summary>Areas in which a line of three makes a special.</summary>
    public List<List<BlockManager>> positiveAreas { get; } = [];

    /// <summary>Does an open order ask for the candy's colour?</summary>
    public bool IsOrdered(Candy candy) => orderNo.Contains(candy.Color - 1);

    /// <summary>Is the objective still open?</summary>
    public bool IsOpen(Objective objective) => objectives[(int)objective];

    /// <summary>Adds an objective that the level asks for.</summary>
    public void Open(Objective objective) => objectives[(int)objective] = true;

    public void Meet(Objective objective) => objectives[(int)objective] = false;

    /// <summary>Every objective that counts is met; the bears never count.</summary>
    public bool AllMet
    {
        get
        {
            for (int i = 0; i < objectives.Length; i++)
            {
                if (objectives[i] && i != (int)Objective.Bears)
                    return false;
            }
            return true;
        }
    }
}
