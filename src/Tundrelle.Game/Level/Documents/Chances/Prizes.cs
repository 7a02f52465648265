namespace Tundrelle.Game.Level.Documents;

/// <summary>What the objects of a level can give, as weighted lists.</summary>
public sealed record Prizes
{
    private const int LastSurprise = 89;
    private const int LastNegativeMystery = 30;
    private const int LastNegativeBug = 34;
    private const int LastDirection = 2;

    public IReadOnlyList<WeightedId> Surprise { get; init; } = [];
    public IReadOnlyList<WeightedId> PowerBlock { get; init; } = [];
    public IReadOnlyList<WeightedId> CandyBag { get; init; } = [];
    public IReadOnlyList<WeightedId> PositiveArea { get; init; } = [];
    public IReadOnlyList<WeightedId> BigBomb { get; init; } = [];
    public IReadOnlyList<WeightedId> MegaBlastDirections { get; init; } = [];
    public IReadOnlyList<WeightedId> PositiveBug { get; init; } = [];
    public IReadOnlyList<WeightedId> NegativeBug { get; init; } = [];
    public IReadOnlyList<WeightedId> PositiveMystery { get; init; } = [];
    public IReadOnlyList<WeightedId> NegativeMystery { get; init; } = [];

    /// <summary>The share of mystery candies that turn out well, and of those that do not.</summary>
    public float? PositiveMysteryPercent { get; init; }
    public float? NegativeMysteryPercent { get; init; }

    public PrizeCounts Counts { get; init; } = new();

    internal static Prizes Read(LevelSource source)
    {
        var prizes = new Prizes
        {
            Surprise = Powers(source.WeightedIds("SurprisePowerList", "SurprisePowerProb"), IsBlockPower),
            PowerBlock = Powers(source.WeightedIds("PowerblockPowerList", "PowerblockPowerProb"), IsBlockPower),
            CandyBag = Powers(source.WeightedIds("CandyBagPowerList", "CandyBagPowerProb"), IsObjectPower),
            PositiveArea = Powers(source.WeightedIds("PosAreaPowerList", "PosAreaPowerProb"), IsObjectPower),
            BigBomb = Powers(source.WeightedIds("newRingggPowerList", "newRingggPowerProb"), IsObjectPower),
            MegaBlastDirections = source.WeightedIds("dirForMegaBlast", "dirForMegaBlastProb", 0, LastDirection),
            PositiveBug = source.WeightedIds("PosBugSurprise", "PosBugSurpriseProb", 0, LastSurprise),
            NegativeBug = source.WeightedIds("NegBugSurprise", "NegBugSurpriseProb", 0, LastNegativeBug),
            PositiveMystery = source.WeightedIds("posMysterySurprise", "posMysterySurpriseProb", 0, LastSurprise),
            NegativeMystery = source.WeightedIds("negMysterySurprise", "negMysterySurpriseProb", 0, LastNegativeMystery),
            PositiveMysteryPercent = source.Fraction("PosMysteryProb"),
            NegativeMysteryPercent = source.Fraction("NegMysteryProb"),
            Counts = PrizeCounts.Read(source),
        };
        if (prizes.PositiveMystery.Count > 0 && prizes.PositiveMysteryPercent is null)
            throw source.Missing("PosMysteryProb", "posMysterySurprise needs it");
        if (prizes.NegativeMystery.Count > 0 && prizes.NegativeMysteryPercent is null)
            throw source.Missing("NegMysteryProb", "negMysterySurprise needs it");
        return prizes;
    }

    internal void Write(LevelTarget target)
    {
        target.WeightedIds("newRingggPowerList", "newRingggPowerProb", BigBomb);
        target.WeightedIds("dirForMegaBlast", "dirForMegaBlastProb", MegaBlastDirections);
        target.WeightedIds("PosBugSurprise", "PosBugSurpriseProb", PositiveBug);
        Counts.Write(target);
        target.Fraction("PosMysteryProb", PositiveMysteryPercent);
        target.WeightedIds("posMysterySurprise", "posMysterySurpriseProb", PositiveMystery);
        target.Fraction("NegMysteryProb", NegativeMysteryPercent);
        target.WeightedIds("negMysterySurprise", "negMysterySurpriseProb", NegativeMystery);
        target.WeightedIds("NegBugSurprise", "NegBugSurpriseProb", NegativeBug);
        target.WeightedIds("CandyBagPowerList", "CandyBagPowerProb", CandyBag);
        target.WeightedIds("PosAreaPowerList", "PosAreaPowerProb", PositiveArea);
        target.WeightedIds("PowerblockPowerList", "PowerblockPowerProb", PowerBlock);
        target.WeightedIds("SurprisePowerList", "SurprisePowerProb", Surprise);
    }

    /// <summary>Powers that these objects cannot give are left out.</summary>
    private static IReadOnlyList<WeightedId> Powers(IReadOnlyList<WeightedId> chances, Predicate<int> isKnown)
        => [.. chances.Where(chance => isKnown(chance.Id))];

    private static bool IsBlockPower(int power) => power is 1 or 2 or 3 or 4 or 9 or 10 or 11;

    private static bool IsObjectPower(int power) => power is >= 1 and <= 5;
}
