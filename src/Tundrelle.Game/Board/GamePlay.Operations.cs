using Tundrelle.Engine.Routines;
using Tundrelle.Game.Board.Areas;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Damage;
using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Board.Gravity;
using Tundrelle.Game.Board.LevelEnd;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Board.Motion;
using Tundrelle.Game.Board.Objectives;
using Tundrelle.Game.Board.Removal;
using Tundrelle.Game.Board.Specials;

namespace Tundrelle.Game.Board;

/// <summary>The operations that the parts of a move, the powers and the board objects call on each other.</summary>
public sealed partial class GamePlay
{
    private readonly MatchFinder _matchFinder;
    private readonly ColumnScan _columnScan;
    private readonly Refill _refill;
    private readonly StarBar _starBar;

    public GamePlay()
    {
        _matchFinder = new MatchFinder(this);
        _columnScan = new ColumnScan(this);
        _refill = new Refill(this);
        _damage = new LayerDamage(this);
        _badges = new CountBadges(this);
        _flight = new CollectionFlight(this);
        _admission = new Admission(this);
        _lines = new LineArea(this);
        _squares = new SquareArea(this);
        _sameColor = new SameColor(this);
        _creation = new Creation(this);
        _dressing = new Dressing(this);
        _destructionPass = new DestructionPass(this);
        _removal = new CandyRemoval(this);
        Effects = new BoardEffects(this);
        Motion = new BoardMotion(this);
        _starBar = new StarBar(this);
    }

    /// <summary>Spare candies, inactive, ready to enter a column.</summary>
    public List<Candy> _GarbageList { get; } = [];

    /// <summary>Exchanges the candies of two neighbouring cells, then tests for matches or ends the move.</summary>
    public IEnumerator<Wait> SwipeThisCandys(BlockManager startBlock, BlockManager endBlock, bool doCheckForMatch, bool doReswipe)
        => new Swap(this).Run(startBlock, endBlock, doCheckForMatch, doReswipe);

    /// <summary>Decides what a swap does: a combination, matches, or back again.</summary>
    /// <param name="startBlock">Where the drag began; the candies have changed places already.</param>
    /// <param name="doReSwipe">They return when the swap achieves nothing.</param>
    public IEnumerator<Wait> CheckMatchingForSwipedBlocks(BlockManager startBlock, BlockManager endBlock, bool doReSwipe)
        => new SwapResolution(this).Run(startBlock, endBlock, doReSwipe);

    /// <summary>One step of the chain reaction after candies have landed.</summary>
    public IEnumerator<Wait> CheckMatchingAutoUpdatedBlocks(bool finishMove) => new Cascade(this).Run(finishMove);

    /// <summary>What lines up with the candy on a cell, without that cell.</summary>
    public List<List<BlockManager>> GetAllMatchedAdjacentCandys(BlockManager endBlock) => _matchFinder.Find(endBlock);

    /// <summary>Lets the columns fall and refill, then looks for new matches.</summary>
    public IEnumerator<Wait> CheckAllAffectedColumns(bool finishMove) => new GravityPass(this).Run(finishMove);

    /// <summary>Fills cells that no straight fall reaches from the side, then hands over to the cascade.</summary>
    public IEnumerator<Wait> checkForSideFill(bool finishMove) => new SideFill(this).Run(finishMove);

    /// <summary>Moves a candy that has no way on to a neighbouring cell's column and settles both.</summary>
    public IEnumerator<Wait> ArrangeThisColumn(BlockManager CurrentColumnBlock, bool doFillEmptyBlocks, bool doCheckNextEmpty)
        => new ColumnArrangement(this).Run(CurrentColumnBlock, doFillEmptyBlocks, doCheckNextEmpty);

    internal ColumnScan Columns => _columnScan;

    internal Refill Refill => _refill;
}
