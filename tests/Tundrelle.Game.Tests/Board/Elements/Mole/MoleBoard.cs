using Tundrelle.Game.Board.Elements.Mole;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Board.Elements;

/// <summary>A mole level without matches. Swapping "0 2" with "1 2" lines up three blue candies in the top row.</summary>
internal static class MoleBoard
{
    private const string Drawing = """
        1 1 2 3 4
        2 3 1 4 5
        3 4 5 2 3
        4 5 2 3 4
        5 2 3 4 5
        """;

    /// <summary>Never attacks; a blue candy takes 1 %.</summary>
    public static Boss Tame => new() { AttackIntervals = [0], Health = 200, Attacks = [new(6, 100)], Colors = [new(1, 2)] };

    public static GamePlay Read(Boss? mole = null, BoardObjects? objects = null, int moves = 30, string drawing = Drawing, bool isSeen = false)
        => ElementBoard.Read(drawing, level => level with
        {
            Limits = level.Limits with { Limit = moves },
            Objectives = new() { Set = new HashSet<Objective> { Objective.FirstBoss, Objective.Bears } },
            Bosses = new() { Mole = mole ?? Tame },
            Objects = objects ?? new(),
        }, isSeen: isSeen);

    public static MoleElement Mole(this GamePlay board) => board.Elements.Find<MoleElement>()!;

    /// <summary>The numbers of the moves after which the mole throws from now on.</summary>
    public static List<int> NoteThrows(this GamePlay board)
    {
        var throws = new List<int>();
        board.Mole().Throwing += () => throws.Add(board.Counters.MovesMade);
        return throws;
    }

    /// <summary>A move in which the candies on these cells are damaged this often and nothing else happens.</summary>
    public static void PlayHits(this GamePlay board, int times, params string[] cells)
    {
        board.setVarBeforeMove();
        for (int i = 0; i < times; i++)
        {
            board.Pass.downgradedBlocks.Clear();
            foreach (string cell in cells)
                board.DowngradeBlockEnergy(board.At(cell), checkForAdjacent: false);
        }
        board.Start(board.CheckAllAffectedColumns(finishMove: true));
        board.Rest();
    }
}
