using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements;

/// <summary>
/// One kind of thing that levels can hold besides plain candies: its codes, its goals and its rules. A board makes an element
/// when its level holds it, or when something first asks for it in play, so an element that a level lacks costs nothing.
/// What must happen in a fixed order among the elements is in <see cref="Sequence"/>.
/// </summary>
public abstract partial class Element
{
    /// <summary>Not set on the blank instances of the <see cref="Catalogue"/>, which only describe their element.</summary>
    public GamePlay Board { get; internal set; } = null!;

    protected LevelDocument Level => Board.Level;

    protected World World => Board.World;

    // What it is; the catalogue asks a blank instance.

    /// <summary>What the rules let its pieces do. Elements that share a kind give it the same traits.</summary>
    public virtual IEnumerable<(CandyKind Kind, Trait Traits)> Traits => [];

    /// <summary>Its numbers in the candy rows of a level file.</summary>
    public virtual IEnumerable<int> FileIds => [];

    /// <summary>Its codes in the cell rows of a level file.</summary>
    public virtual IEnumerable<int> CellCodes => [];

    /// <summary>Its numbers among the things that enter from the top.</summary>
    public virtual IEnumerable<TopKind> TopKinds => [];

    /// <summary>The orders and objectives that it serves.</summary>
    public virtual IEnumerable<GoalLook> Goals => [];

    /// <summary>Does the level hold it in some other way than by its codes or goals?</summary>
    public virtual bool IsIn(LevelDocument level) => false;

    /// <summary>How many of its pieces a level can give towards their order; null when more may come in play.</summary>
    public virtual int? SupplyIn(LevelDocument level) => TopKinds.Any() ? null : CountOnCells(level);

    /// <summary>The colours of its pieces that a level holds or lets in at the top. Its numbers must be in colour order.</summary>
    public int[] ColorsIn(LevelDocument level)
    {
        int[] ids = [.. FileIds], kinds = [.. TopKinds.Select(static kind => kind.Id)];
        var onCells = level.Grid.Cells.SelectMany(static row => row).Select(cell => Array.IndexOf(ids, cell.Candy));
        var fromTop = level.TopEntries.Select(entry => Array.IndexOf(kinds, entry.Kind));
        return [.. onCells.Concat(fromTop).Where(static index => index >= 0).Select(static index => index + 1).Distinct()];
    }

    /// <summary>Refuses a level in which it could not work.</summary>
    /// <exception cref="LevelDocumentException" />
    public virtual void Check(LevelDocument level, string file) { }

    // How it gets onto the board.

    /// <summary>Reads its settings. At the start of a level the cells do not exist yet.</summary>
    public virtual void Begin() { }

    /// <summary>A cell that the level file gives one of its <see cref="CellCodes"/>.</summary>
    public virtual void Place(BlockManager cell) { }

    /// <summary>Dresses the candy of a cell that the level file gives one of its <see cref="FileIds"/>.</summary>
    public virtual void Place(BlockManager cell, Candy candy, int fileId) { }

    /// <summary>May one of its <see cref="TopKinds"/> enter at this cell? If not, it stays queued.</summary>
    public virtual bool MayEnter(TopArrival arrival, int kind) => true;

    /// <summary>Dresses a new candy as one of its <see cref="TopKinds"/>.</summary>
    public virtual void Enter(TopArrival arrival, int kind) { }

    // What the board tells it in play.

    /// <summary>A swap or a fired tap begins: forget what the last move did.</summary>
    public virtual void BeginMove() { }

    /// <summary>A cascade step begins: forget what happens once a step.</summary>
    public virtual void BeginPass() { }

    /// <summary>The end-of-move sequence begins and has paid the bonuses: forget what happens once a move.</summary>
    public virtual void BeginTurn() { }

    /// <summary>Notes the pieces that are ready to go off, before any of <see cref="Sequence.Ripe"/> is resolved.</summary>
    public virtual void Gather() { }

    /// <summary>The player's swap has lined a candy up with these cells.</summary>
    public virtual void OnSwapMatch(List<List<BlockManager>> match) { }

    /// <summary>A candy has left the board; it may come back as a new one.</summary>
    public virtual void OnRecycled(Candy candy) { }

    // Which candies it collects.

    /// <summary>Does it collect this colour? Plain candies of such a colour gather count badges.</summary>
    public virtual bool Wants(int color) => false;

    /// <summary>Do removed candies of this colour fly to it, when no order asks for them?</summary>
    public virtual bool Attracts(int color) => false;

    /// <summary>Takes a removed candy of a colour that it <see cref="Attracts"/>.</summary>
    public virtual void Catch(BlockManager cell, Candy candy) { }

    // What the board asks it in play.

    /// <summary>All that decides how the level goes on and is not in its pieces or covers; part of the state hash.</summary>
    public virtual long State => 0;

    /// <summary>A power of the player that works on this element only.</summary>
    public virtual AimedPower? OwnPower => null;

    /// <summary>It acts by seconds, so the clock runs even in a level that counts moves.</summary>
    public virtual bool NeedsClock => false;

    /// <summary>The seconds by which the next hint is delayed, because the player is still watching this element.</summary>
    public virtual float HintDelay => 0;

    /// <summary>The cells of the one object on or under this cell that is larger than a cell; none if there is no such object.</summary>
    public virtual IReadOnlyList<BlockManager> WholeAt(BlockManager cell) => [];

    /// <summary>What is left of a goal, for the record of a failed attempt. Null where the goal is not its own, or its count says it all.</summary>
    public virtual string? DescribeRemains(LevelGoal goal) => null;

    /// <summary>How many more candies it takes to fill that many of its pieces. Null where the goal is not to fill them.</summary>
    public virtual int? UnitsLeft(LevelGoal goal, int pieces) => null;

    // Helpers for the elements.

    /// <summary>The cells of a level file that have one of its numbers or codes.</summary>
    protected int CountOnCells(LevelDocument level)
    {
        HashSet<int> ids = [.. FileIds], codes = [.. CellCodes];
        return level.Grid.Cells.Sum(row => row.Count(cell => ids.Contains(cell.Candy) || codes.Contains(cell.Code)));
    }

    /// <summary>The numbers from <paramref name="first"/> to <paramref name="last"/>.</summary>
    protected static IEnumerable<int> Range(int first, int last) => Enumerable.Range(first, last - first + 1);

    /// <summary>The top kinds from <paramref name="first"/> to <paramref name="last"/>.</summary>
    protected static IEnumerable<TopKind> Range(int first, int last, TopRule rule) => Range(first, last).Select(id => new TopKind(id, rule));

    /// <summary>Seven numbers in a row, from that of colour 1.</summary>
    protected static IEnumerable<int> InAllColors(int first) => Enumerable.Range(first, Candy.Colors);

    /// <summary>Seven top kinds in a row, from that of colour 1.</summary>
    protected static IEnumerable<TopKind> InAllColors(int first, TopRule rule) => Range(first, first + Candy.Colors - 1, rule);

    /// <summary>While the order is open and the board has no such piece, one enters next.</summary>
    protected void KeepOnBoard<T>(LevelGoal order, int topKind) where T : Piece
    {
        if (Board.Goals.IsOpen(order) && !Board.Has<T>())
            Board.Top.AddAtFront(topKind);
    }
}
