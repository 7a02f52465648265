namespace Tundrelle.Game.Level.Documents;

/// <summary>What the objects of a level can give, as weighted lists.</summary>
public sealed record Prizes
{
    const int LastSurprise = 89;
    const int LastNegativeMystery = 30;
    const int LastNegativeBug = 34;
    const int LastDirection = 2;

    public IReadOnlyList<Chance> Surprise { get; init; } = [];
    public IReadOnlyList<Chance> PowerBlock { get; init; } = [];
    public IReadOnlyList<Chance> CandyBag { get; init; } = [];
    public IReadOnlyList<Chance> PositiveArea { get; init; } = [];
    public IReadOnlyList<Chance> BigBomb { get; init; } = [];
    public IReadOnlyList<Chance> MegaBlastDirections { get; init; } = [];
    public IReadOnlyList<Chance> PositiveBug { get; init; } = [];
    public IReadOnlyList<Chance> NegativeBug { get; init; } = [];
    public IReadOnlyList<Chance> PositiveMystery { get; init; } = [];
    public IReadOnlyList<Chance> NegativeMystery { get; init; } = [];

    /// <summary>The share of mystery candies that turn out well, and of those that do not.</summary>
    public float? PositiveMysteryPercent { get; init; }
    public float? NegativeMysteryPercent { get; init; }

    public PrizeCounts Counts { get; init; } = new();

    internal static Prizes Read(LevelSource source)
    {
        var prizes = new Prizes
        {
            Surprise = Powers(source.Chances("SurprisePowerList", "SurprisePowerProb"), IsBlockPower),
            PowerBlock = Powers(source.Chances("PowerblockPowerList", "PowerblockPowerProb"), IsBlockPower),
            CandyBag = Powers(source.Chances("CandyBagPowerList", "CandyBagPowerProb"), IsObjectPower),
            PositiveArea = Powers(source.Chances("PosAreaPowerList", "PosAreaPowerProb"), IsObjectPower),
            BigBomb = Powers(source.Chances("newRingggPowerList", "newRingggPowerProb"), IsObjectPower),
            MegaBlastDirections = source.Chances("dirForMegaBlast", "dirForMegaBlastProb", 0, LastDirection),
            PositiveBug = source.Chances("PosBugSurprise", "PosBugSurpriseProb", 0, LastSurprise),
            NegativeBug = source.Chances("NegBugSurprise", "NegBugSurpriseProb", 0, LastNegativeBug),
            PositiveMystery = source.Chances("posMysterySurprise", "posMysterySurpriseProb", 0, LastSurprise),
            NegativeMystery = source.Chances("negMysterySurprise", "negMysterySurpriseProb", 0, LastNegativeMystery),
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
        target.Chances("newRingggPowerList", "newRingggPowerProb", BigBomb);
        target.Chances("dirForMegaBlast", "dirForMegaBlastProb", MegaBlastDirections);
        target.Chances("PosBugSurprise", "PosBugSurpriseProb", PositiveBug);
        Counts.Write(target);
        target.Fraction("PosMysteryProb", PositiveMysteryPercent);
        target.Chances("posMysterySurprise", "posMysterySurpriseProb", PositiveMystery);
        target.Fraction("NegMysteryProb", NegativeMysteryPercent);
        target.Chances("negMysterySurprise", "negMysterySurpriseProb", NegativeMystery);
        target.Chances("NegBugSurprise", "NegBugSurpriseProb", NegativeBug);
        target.Chances("CandyBagPowerList", "CandyBagPowerProb", CandyBag);
        target.Chances("PosAreaPowerList", "PosAreaPowerProb", PositiveArea);
        target.Chances("PowerblockPowerList", "PowerblockPowerProb", PowerBlock);
        target.Chances("SurprisePowerList", "SurprisePowerProb", Surprise);
    }

    /// <summary>Powers that these objects cannot give are left out.</summary>
    static IReadOnlyList<Chance> Powers(IReadOnlyList<Chance> chances, Predicate<int> isKnown) =>
        [.. chances.Where(chance => isKnown(chance.Id))];

    static bool IsBlockPower(int power) => power is 1 or 2 or 3 or 4 or 9 or 10 or 11;

    static bool IsObjectPower(int power) => power is >= 1 and <= 5;
}
