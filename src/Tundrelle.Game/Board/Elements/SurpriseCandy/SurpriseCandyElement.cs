using Tundrelle.Game.Board.Elements.Shared.MarkedCandies;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.SurpriseCandy;

/// <summary>A candy that stays through a number of matches and then becomes a special. No level file can place it.</summary>
public sealed class SurpriseCandyElement : Element
{
    /// <summary>A higher count pays no more: its factorial would overflow the score.</summary>
    private const int HighestPaid = 9;

    private CountList _counts = null!;
    private List<SurpriseCandyPiece> _open = [];

    public static LevelGoal Order => LevelGoal.Order(20);

    public override IEnumerable<(CandyKind, Trait)> Traits
        => [(CandyKind.SurprisePower, Swaps | Clicks | Matches | SeeksMatches | LetsFire | StaysPlain | Hinted | HammerProof | Exchanged | SparedByChocolate
            | BarsFrogs)];

    public override IEnumerable<GoalLook> Goals => [new(Order, "objSurprisePower", IsReachable: false)];

    public override void Begin() => _counts = new CountList(Level.Counters.MultiMatches);

    /// <param name="candyNo">A colour, or 0 for any of the level's.</param>
    /// <param name="counter">The level's next count when none is given.</param>
    public void GenerateSurprisePowerCandy(Candy candy, int candyNo, int? counter = null)
        => Board.Dress(candy, new SurpriseCandyPiece(counter ?? _counts.Next()), CandyKind.SurprisePower, color: candyNo);

    public override void Gather() => _open = Board.All<SurpriseCandyPiece>().FindAll(static piece => piece.IsOpen);

    public IEnumerator<Wait> Open()
    {
        var powers = new Odds(Level.Prizes.Surprise);
        foreach (var piece in _open)
        {
            if (piece.Cell is not { } cell)
                continue;
            Board.Counters.Count(Order);
            Board.AddScore((piece.Total + Range(1, Math.Clamp(piece.Total, 1, HighestPaid)).Aggregate(static (a, b) => a * b)) * 1000);
            Board.SpawnEffect($"balloonBlast{piece.Candy.Color}", piece.Front);
            Board.BlackBgAnimForSurprise();
            Board.Undress(piece.Candy);
            yield return Board.Start(Board.AddPowerEffectToCandy(cell, (SpecialType)powers.DrawOrAny(World.Rules, 1, 4), generatedByMove: false));
        }
    }

    private sealed class SurpriseCandyPiece(int count) : NumberedPiece(count)
    {
        public int Total { get; } = count;

        public bool IsOpen { get; private set; }

        public override string Picture => $"Candy_{Candy.Color}_Selected";

        protected override string Caption => IsOpen ? "" : base.Caption;

        public override IEnumerator<Wait>? OnRemove(BlockManager cell, Hit hit)
        {
            IsOpen = --Number <= 0;
            Show();
            Flinch();
            return null;
        }

        protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/surpriseCounter");
    }
}
