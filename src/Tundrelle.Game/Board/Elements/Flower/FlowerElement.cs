using Tundrelle.Game.Board.Elements.Shared.Wanderers;
using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Flower;

/// <summary>Flower cookies match only with each other and merge into a doll. Matched dolls become the cookie man that the level asks for.</summary>
public sealed class FlowerElement : Element
{
    private const Objective Goal = Objective.SpecialObject;
    private const int CookieId = 91;
    private const int DollId = 107;
    private const int CookieFromTop = 44;
    private const int DollFromTop = 53;
    private const int CookieManScore = 1500;
    private const Trait Stage = Swaps | Matches | SeeksMatches | LetsFire | Hinted | Exchanged | PassedByMonsters;

    private IReadOnlyList<int> _entryColumns = [];

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.Flower, Stage | HammerProof), (CandyKind.OpenFlower, Stage | Clicks)];

    public override IEnumerable<int> FileIds => [CookieId, DollId];

    public override IEnumerable<TopKind> TopKinds => [new(CookieFromTop, TopRule.Several), new(DollFromTop, TopRule.Several)];

    public override IEnumerable<GoalLook> Goals => [new(Goal, "spObj")];

    public override AimedPower OwnPower => field ??= new CookieBreakerPower(this);

    public override long State => spObjCounter;

    /// <summary>Cookie men still to collect.</summary>
    public int spObjCounter
    {
        get => Board.Counters.Left[(int)Goal];
        private set => Board.Counters.Left[(int)Goal] = value;
    }

    public override LevelDocument Vary(LevelDocument level, Chance chance) => level with
    {
        Objectives = level.Objectives.Adding(Goal) with
        {
            SpecialObjects = chance.Range(1, 5),
            SpecialObjectEntries = BoardColumns.AnyOf(level.Grid.Columns, chance),
        },
        TopEntries = [.. level.TopEntries, new(chance.Coin() ? CookieFromTop : DollFromTop, 40, [1]) { Counters = [chance.Range(1, 6)] }],
    };

    public override void Place(BlockManager cell, Candy candy, int fileId) => GenerateSpObj(candy, isDoll: fileId == DollId);

    public override bool MayEnter(TopArrival arrival, int kind) => _entryColumns.Contains(arrival.Column);

    public override void Enter(TopArrival arrival, int kind) => GenerateSpObj(arrival.Candy, isDoll: kind == DollFromTop);

    public override int Worth(BlockManager cell) => cell._Candy?.Piece is FlowerPiece flower && Board.Rules.IsOpen(Goal) ? flower.IsDoll ? 40 : 20 : 0;

    public FlowerPiece GenerateSpObj(Candy candy, bool isDoll) => isDoll
        ? Board.Dress(candy, new FlowerPiece(), CandyKind.OpenFlower, CandyLook.SpObj2, Board.Session.CommonColor)
        : Board.Dress(candy, new FlowerPiece(), CandyKind.Flower, CandyLook.SpObj1, Board.Session.CommonColor);

    /// <summary>Turns the candies of one or two cells into dolls. Each cell is damaged as by a match; no points are paid here.</summary>
    public void ConvertToCookieDoll(BlockManager? FirstBlock, BlockManager? SecondBlock = null)
    {
        foreach (var cell in (ReadOnlySpan<BlockManager?>)[FirstBlock, SecondBlock])
        {
            if (cell?._Candy is not { } candy)
                continue;
            GenerateSpObj(candy, isDoll: true).View?.RestartTween("appear");
            Board.Work.MarkCell(cell);
            Board.DowngradeBlockEnergy(cell, checkForAdjacent: true);
            if (cell == FirstBlock)
                Board.SpawnEffect("cream man blst", candy.Front);
        }
    }

    /// <summary>Counts a doll towards the objective and removes it; a cookie man walks off in its place.</summary>
    public IEnumerator<Wait> collectSPObj(Candy g)
    {
        spObjCounter = Math.Max(0, spObjCounter - 1);
        if (spObjCounter == 0)
            Board.Goals.Meet(Goal);
        if (!Board.Outcome.gameComplete)
            Board.Pending.Run(ReleaseCookieMan(g.Object.Position));
        yield return Board.Start(Board.DestroyThisCandy(Board.GetBlockFromCandy(g)));
    }

    internal void ReadGoal()
    {
        if (!Board.Rules.IsOpen(Goal))
            return;
        spObjCounter = Level.Objectives.SpecialObjects ?? 0;
        _entryColumns = Board.ListedOrAll(Level.Objectives.SpecialObjectEntries);
    }

    /// <summary>In their entry columns queued flowers come before everything else, dolls first.</summary>
    internal void Prefer(TopArrival arrival)
    {
        foreach (int kind in (ReadOnlySpan<int>)[CookieFromTop, DollFromTop])
        {
            if (Board.Top.IsQueued(kind) && MayEnter(arrival, kind))
                Board.Top.MoveToFront(kind);
        }
    }

    private IEnumerator<Wait> ReleaseCookieMan(Vector3 place)
    {
        yield return Wait.Seconds(0.2f);
        Board.AddScore(CookieManScore);
        Board.Flights.CopyOf("Prefabs/GamePlay/cookieMan", place)?.Get<CookieManController>()!.Leave(Board);
        Board.PlayClip("iceBagCollect");
        Board.Later(0.5f, () => Board.Goals.Show(Goal));
    }
}
