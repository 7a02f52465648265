namespace Tundrelle.Game.Board.Cells;

/// <summary>What the rules let the things on the board do. <see cref="KindTraits"/> says which kind has which.</summary>
[Flags]
public enum Trait : long
{
    None = 0,

    /// <summary>A drag can swap it with a neighbour.</summary>
    Swaps = 1 << 0,

    /// <summary>A click can choose it, or swap it with the neighbour that was chosen before.</summary>
    Clicks = 1 << 1,

    /// <summary>A click sets it off.</summary>
    Fires = 1 << 2,

    /// <summary>It lines up with others of its colour and look.</summary>
    Matches = 1 << 3,

    /// <summary>A swap with it looks for matches.</summary>
    SeeksMatches = 1 << 4,

    /// <summary>A stripe or wrapped candy that is swapped with it fires in the line it lands in.</summary>
    LetsFire = 1 << 5,

    /// <summary>The effects of specials take it.</summary>
    Taken = 1 << 6,

    /// <summary>So do those that seek one colour.</summary>
    TakenByColor = 1 << 7,

    /// <summary>Two colour bombs take it with the whole board.</summary>
    TakenByBombs = 1 << 8,

    /// <summary>It never becomes a special.</summary>
    StaysPlain = 1 << 9,

    /// <summary>It never falls and holds up what is above it.</summary>
    StopsFalls = 1 << 10,

    /// <summary>It holds up what would slide in from the side, too.</summary>
    StopsSlides = 1 << 11,

    /// <summary>It never falls, but others fall past it.</summary>
    FallenPast = 1 << 12,

    /// <summary>A hint may move it, change places with it, or line it up with what moves.</summary>
    HintMoves = 1 << 13,
    HintGives = 1 << 14,
    HintJoins = 1 << 15,

    /// <summary>It makes a move by itself or together with another one.</summary>
    Power = 1 << 16,

    /// <summary>A colour bomb that is swapped with it takes its colour, and hints show that.</summary>
    BesideBomb = 1 << 17,

    /// <summary>The closing sequence sets it off.</summary>
    FiresAtEnd = 1 << 18,

    /// <summary>No wave moves it.</summary>
    Heavy = 1 << 19,

    /// <summary>It takes the damage meant for its cell, unless a hammer strikes.</summary>
    Shields = 1 << 20,

    /// <summary>Matches beside it raise its count badge, which lasts for one move.</summary>
    Gathers = 1 << 21,

    /// <summary>It feeds on what a colour bomb is about to take, so it stays in view while the others are hidden.</summary>
    StaysInView = 1 << 22,

    /// <summary>It stays in view while a colour bomb that was swapped with a plain candy takes the others.</summary>
    StaysBesidePlain = 1 << 23,

    /// <summary>The player's hammer leaves it alone.</summary>
    HammerProof = 1 << 24,

    /// <summary>The player's swap power exchanges it with any other such thing.</summary>
    TakenBySwap = 1 << 25,

    /// <summary>It wiggles while the swap power is armed.</summary>
    WigglesForSwap = 1 << 26,

    /// <summary>Chocolate that a burst counter lays around itself spares it.</summary>
    SparedByChocolate = 1 << 27,

    /// <summary>No frog jumps onto it.</summary>
    BarsFrogs = 1 << 28,

    /// <summary>No candy bag trades places with it, nor any ice bag through a teleport.</summary>
    BarsBags = 1 << 29,

    /// <summary>It keeps its place when a full ice bag wants to sink there.</summary>
    BarsIceBags = 1 << 30,

    /// <summary>It ends a monster's path.</summary>
    StopsMonsters = 1L << 31,

    /// <summary>A monster steps over it.</summary>
    PassedByMonsters = 1L << 32,

    /// <summary>The swap power marks and takes it.</summary>
    Exchanged = TakenBySwap | WigglesForSwap,

    /// <summary>It takes part in hints in every way.</summary>
    Hinted = HintMoves | HintGives | HintJoins,

    /// <summary>What a plain candy does, and many objects with it.</summary>
    AsCandy = Swaps | Clicks | Matches | SeeksMatches | LetsFire | Taken | TakenByColor | TakenByBombs | Hinted | Exchanged,
}
