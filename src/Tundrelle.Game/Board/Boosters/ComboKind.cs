namespace Tundrelle.Game.Board.Boosters;

/// <summary>What a power combo sets off after its moves.</summary>
public enum ComboKind
{
    /// <summary>One blast through a row and a column.</summary>
    Regular,

    /// <summary>Rockets at the boss.</summary>
    Boss,

    /// <summary>Water for the trays.</summary>
    Cube,
}
