namespace Tundrelle.Levels.Composing;

/// <summary>Something that stands on a cell or drops in, with its numbers in a level file.</summary>
/// <param name="Candy">Its number on the board, for colour 1 if it has colours; 0 when it only drops in.</param>
/// <param name="Top">The same among the things from the top; 0 when it cannot drop in.</param>
internal sealed record PieceKind(int Candy, int Top = 0)
{
    public static IReadOnlyDictionary<string, PieceKind> All { get; } = new Dictionary<string, PieceKind>
    {
        ["candy"] = new(1, 80) { HasColor = true },
        ["stripe-h"] = new(13, 34),
        ["stripe-v"] = new(14, 35),
        ["wrapped"] = new(15, 36),
        ["plus"] = new(28, 37),
        ["color-bomb"] = new(8, 11),
        ["licorice"] = new(9, 2),
        ["thick-licorice"] = new(131, 8),
        ["rock"] = new(11, 3) { DropsAlone = true },
        ["mine"] = new(10),
        ["cage"] = new(162, 26),
        ["fridge"] = new(109, 38),
        ["closed-fridge"] = new(110, 39),
        ["jawbreaker"] = new(166, 98),
        ["butterfly"] = new(132) { HasColor = true },
        ["angel-egg"] = new(53),
        ["devil-egg"] = new(54),
        ["angel-bug"] = new(51),
        ["devil-bug"] = new(52),
        ["party-pack"] = new(99, 52) { List = "Partypack", Count = 3, Usual = "SurprisePowerList=1,2,3,9,4 SurprisePowerProb=30,30,20,15,5" },
        ["box"] = new(165, 97) { DropsAlone = true },
        ["mixer"] = new(21, 12) { HasColor = true, List = "ColorBlast", Count = 12 },
        ["jar"] = new(153, 94) { List = "JarCounter", Count = 12 },
        ["pretzel"] = new(154, 95),
        ["water-drop"] = new(108, 61),
        ["charger"] = new(167) { HasColor = true, List = "powerChargerCounters", Count = 12 },
        ["ice-bag"] = new(100, 54) { HasColor = true, List = "ColorDiamond", Count = 4 },
        ["mystery"] = new(155, 19)
        {
            HasColor = true, IsColoredLate = true,
            Usual = "PosMysteryProb=70 posMysterySurprise=9,17,66,8 posMysterySurpriseProb=45,30,15,10 "
                + "NegMysteryProb=30 negMysterySurprise=6,15 negMysterySurpriseProb=50,50",
        },
        ["counter"] = new(116, 64) { HasColor = true, IsColoredLate = true, List = "counterObj", Count = 5, Usual = "NegBugSurprise=6,15 NegBugSurpriseProb=50,50" },
        ["big-counter"] = new(139, 87) { HasColor = true, IsColoredLate = true, List = "counterBigObj", Count = 6, Usual = "dirForMegaBlast=1,2 dirForMegaBlastProb=50,50" },
        ["time-candy"] = new(17) { Usual = "TimeAddValue=5" },
        ["moves-candy"] = new(18, 10) { DropsAlone = true, Usual = "MoveAddValue=2" },
        ["object-a"] = new(83) { HasColor = true, IsColoredLate = true },
        ["object-b"] = new(76) { HasColor = true, IsColoredLate = true },
        ["cherry"] = new(92) { HasColor = true, IsColoredLate = true },
        ["painter"] = new(90),
        ["ingredient"] = new(49, 99) { DropsAlone = true },
        ["flower"] = new(91, 44),
        ["doll"] = new(107, 53),
        ["monster"] = new(146) { HasColor = true },
        ["flying-monster"] = new(146) { HasColor = true },
        ["candy-bag"] = new(124, 71) { HasColor = true, DropsAlone = true, Usual = "CandyBagPowerList=1,2,3 CandyBagPowerProb=40,40,20" },
        ["frog"] = new(12, 4) { DropsAlone = true, Usual = "RockCounter=2" },
        ["filler"] = new(115) { List = "IceCreamFillerInterval", Count = 2, Usual = "IceCreamList/ColorNo=-1 IceCreamList/ColorProb=100" },
        ["ice-cream"] = new(0, 27) { HasColor = true },
    };

    /// <summary>Its numbers run through the seven colours.</summary>
    public bool HasColor { get; init; }

    /// <summary>It gets its colour after the board is dealt, so it could lie in a match at the start.</summary>
    public bool IsColoredLate { get; init; }

    /// <summary>It has no item in the Counter list of the things from the top.</summary>
    public bool DropsAlone { get; init; }

    /// <summary>The element that lists the count of each on the board.</summary>
    public string? List { get; init; }

    /// <summary>The count that it has when the part names none; for pieces without a <see cref="List"/>, how many drop in at once.</summary>
    public int Count { get; init; } = 1;

    /// <summary>The settings that a level with this piece gets unless a part sets them.</summary>
    public string Usual { get; init; } = "";
}
