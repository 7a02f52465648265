using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.PartyPack;

/// <summary>A party pack counts hits down. At 0 it opens in the next cascade step and leaves a special from the level's list.</summary>
public sealed class PartyPackElement : Element
{
    private const float PauseSeconds = 0.2f;

    private CountList _counts = null!;
    private Odds _prizes = null!;
    private LessonPrizes _lessonPrizes = null!;

    public static LevelGoal Order => LevelGoal.Order(39);

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.PartyPack, Swaps | Clicks | LetsFire | Taken | TakenByColor | HintGives | Exchanged | SparedByChocolate)];

    public override IEnumerable<int> FileIds => [99];

    public override IEnumerable<TopKind> TopKinds => [new(52)];

    public override IEnumerable<GoalLook> Goals => [new(Order, "party-pack")];

    public override LevelDocument Vary(LevelDocument level, Chance chance) => chance.Coin() ? level : level with
    {
        Prizes = level.Prizes with { Surprise = [new(3, 20), new(4, 20), new(9, 20), new(11, WeightedId.Unset)] },
    };

    public override void Begin()
    {
        (_counts, _prizes) = (new CountList(Level.Counters.PartyPacks), new Odds(Level.Prizes.Surprise));
        _lessonPrizes = new LessonPrizes(Board);
        Board.InputTaken += _lessonPrizes.Notice;
    }

    public override void Place(BlockManager cell, Candy candy, int fileId) => GeneratePartypackObj(candy, Math.Max(1, _counts.Next()));

    public override void Enter(TopArrival arrival, int kind) => GeneratePartypackObj(arrival.Candy, Board.Top.NextCount(kind));

    public override int Worth(BlockManager cell) => WorthOf<PartyPackPiece>(cell, Order);

    public override int WorthBeside(BlockManager cell, int color) => Worth(cell);

    public override string? FindFault()
        => !Board.Outcome.gameComplete && Board.All<PartyPackPiece>().Exists(static pack => pack.Left == 0) ? "a party pack at 0 has not opened" : null;

    /// <param name="count">The hits that it takes; the usual number when this is null or below 1.</param>
    public void GeneratePartypackObj(Candy Candy, int? count)
        => Board.Dress(Candy, new PartyPackPiece(count >= 1 ? count.Value : CountList.Usual), CandyKind.PartyPack, CandyLook.PpObj, color: 0);

    /// <summary>Opens the packs whose count has run out, one after another.</summary>
    public IEnumerator<Wait> Open()
    {
        foreach (var pack in Board.All<PartyPackPiece>())
        {
            if (pack.Left > 0 || pack.Cell is not { } cell)
                continue;
            Board.Counters.Count(Order);
            Board.PlayClip("partypackBlast");
            Board.SpawnEffect("gift1", pack.Front);
            Board.BlackBgAnimForSurprise();
            var (drawn, color) = _lessonPrizes.Take() ?? ((SpecialType)_prizes.DrawOrAny(World.Rules, 1, 2), 0);
            var (special, score) = PrizeOf(drawn);
            Board.AddScore(score);
            Board.Undress(pack.Candy);
            if (color > 0)
                Board.changeCandyColor(pack.Candy, color);
            yield return Board.Start(Board.AddPowerEffectToCandy(cell, special, generatedByMove: false));
            yield return Wait.Seconds(PauseSeconds);
            Board.Work.affectedBlockTemp.AddOnce(cell);
        }
    }

    /// <summary>In the list of surprises 9 is the plus candy, and a pack gives moves in place of time.</summary>
    private static (SpecialType Special, int Score) PrizeOf(SpecialType drawn) => drawn switch
    {
        SpecialType.StripeUp => (SpecialType.StripeUp, 1350),
        SpecialType.StripeSide => (SpecialType.StripeSide, 1350),
        SpecialType.Wrapped => (SpecialType.Wrapped, 2700),
        SpecialType.ColorBomb => (SpecialType.ColorBomb, 4500),
        SpecialType.Special => (SpecialType.Plus, 3150),
        SpecialType.TimeAdd => (SpecialType.MovesAdd, 0),
        var other => (other, 0),
    };
}
