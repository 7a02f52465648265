using Tundrelle.Game.Board.Elements.Shared.Wanderers;
using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Ingredient;

/// <summary>Sundaes that nothing destroys. They fall with the candies and are collected on the exit cell of a column.</summary>
public sealed class IngredientElement : Element
{
    private const Objective Goal = Objective.Ingredients;
    private const int FromTop = 99;
    private const int Glasses = 11;
    private const int Score = 1000;

    private readonly List<int> _glassesLeft = [];
    private readonly List<IngredientPiece> _leaving = [];
    private IReadOnlyList<int> _entryColumns = [];
    private IngAnim? _trampolines;

    /// <summary>The board has no ingredient, so the new candy may become one even in an exit column.</summary>
    private bool _isForcedHere;

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.Ingredient, Swaps | Clicks | SeeksMatches | LetsFire | HintGives | HammerProof | Exchanged | BarsFrogs)];

    public override IEnumerable<int> FileIds => [49];

    public override IEnumerable<TopKind> TopKinds => [new(FromTop)];

    public override IEnumerable<GoalLook> Goals => [new(Goal, "objFish")];

    public override long State => ingCounter;

    /// <summary>Ingredients that have not yet arrived at the goal.</summary>
    public int ingCounter => Board.Counters.Left[(int)Goal];

    /// <summary>The cells on which ingredients are collected.</summary>
    public List<BlockManager> ingExit { get; } = [];

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with
    {
        Objectives = level.Objectives.Adding(Goal) with
        {
            Ingredients = chance.Range(1, 8),
            IngredientEntries = BoardColumns.AnyOf(level.Grid.Columns, chance),
            IngredientExits = BoardColumns.AnyOf(level.Grid.Columns, chance),
        },
    };

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateIng(candy);

    public override bool MayEnter(TopArrival arrival, int kind) => _isForcedHere || _entryColumns.Contains(arrival.Column);

    public override void Enter(TopArrival arrival, int kind) => GenerateIng(arrival.Candy);

    public override void Gather()
    {
        _leaving.Clear();
        foreach (var cell in ingExit)
        {
            if (cell._Candy?.Piece is IngredientPiece { HasArrived: false } ingredient)
                _leaving.AddOnce(ingredient);
        }
        _leaving.Sort(static (a, b) => a.Serial.CompareTo(b.Serial));
    }

    /// <summary>Clearing a cell lets the ingredients above it fall.</summary>
    public override int Worth(BlockManager cell)
    {
        int worth = 0;
        for (var above = cell._UpAdjacentBlock; above is not null; above = above._UpAdjacentBlock)
            worth += above._Candy?.Piece is IngredientPiece { HasArrived: false } ? 14 : 0;
        return worth;
    }

    /// <summary>The glasses are dealt without repetition until all have been used.</summary>
    public IngredientPiece GenerateIng(Candy candy)
    {
        if (_glassesLeft.Count == 0)
        {
            _glassesLeft.AddRange(Enumerable.Range(1, Glasses));
            World.Looks.Shuffle(_glassesLeft);
        }
        int glass = _glassesLeft[^1];
        _glassesLeft.RemoveAt(_glassesLeft.Count - 1);
        return Board.Dress(candy, new IngredientPiece(glass), CandyKind.Ingredient, CandyLook.Ing);
    }

    internal void ReadGoal()
    {
        if (!Board.Rules.IsOpen(Goal))
            return;
        Board.Counters.Left[(int)Goal] = Level.Objectives.Ingredients ?? 0;
        _entryColumns = Board.ListedOrAll(Level.Objectives.IngredientEntries);
        ingExit.AddRange(Board.LowestCells(Level.Objectives.IngredientExits));
        if (ingExit.Count == 0)
            ingExit.AddRange(Board.LowestCells(Board.ListedOrAll([])));
        if (World.IsHeadless)
            return;
        _trampolines = Board.Object.Add<IngAnim>();
        _trampolines.Show(ingExit);
    }

    internal void Force(TopArrival arrival)
    {
        bool isWanted = Board.Rules.IsOpen(Goal) && !Board.Has<IngredientPiece>();
        _isForcedHere = isWanted && ingExit.Exists(exit => exit._ColumnID == arrival.Column);
        if (isWanted)
            Board.Top.AddAtFront(FromTop);
    }

    internal void Prefer(TopArrival arrival)
    {
        if (!_isForcedHere && Board.Top.IsQueued(FromTop) && _entryColumns.Contains(arrival.Column))
            Board.Top.MoveToFront(FromTop);
    }

    /// <summary>Collects the ingredients on the exits, one after another. Once the objective is met they stay where they are.</summary>
    internal IEnumerator<Wait> Collect()
    {
        foreach (var ingredient in _leaving.ToArray())
        {
            ingredient.HasArrived = true;
            if (ingredient.Cell is not { } cell)
                continue;
            if (Board.Rules.IsOpen(Goal))
                yield return Board.Start(Deliver(ingredient, cell));
            if (cell._BlockType.IsPlayable)
                Board.Work.LookAgain(cell);
        }
    }

    private IEnumerator<Wait> Deliver(IngredientPiece ingredient, BlockManager cell)
    {
        var copy = Board.Flights.Copy(ingredient.Picture, cell._Block.Position);
        _trampolines?.Bounce(cell, copy);
        Board.Motion.Leave(ingredient.Candy);
        yield return Board.Start(Board.DestroyThisCandy(cell));
        yield return Wait.Seconds(IngAnim.BounceSeconds);

        Board.PlayClip("ingredientCollect");
        Board.Flights.ToGoal(copy, Goal, rule: CountArrival);
        Board.AddScore(Score);
        yield return Wait.Seconds(0.5f);
    }

    /// <summary>The end of the move waits for this arrival and then checks the goal.</summary>
    private void CountArrival() => Board.Counters.Left[(int)Goal] = Math.Max(0, ingCounter - 1);
}
