using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Level.Reading;

/// <summary>The cells under objects of several cells. They get the object's code, whatever the level's grid says.</summary>
public sealed class CellClaims
{
    private readonly Dictionary<CellPosition, (Element Owner, CellCode Code)> _claims = [];

    /// <summary>False when another element came first. A claimed cell holds a candy only if its code is playable.</summary>
    public bool Claim(Element owner, CellPosition cell, CellCode code) => _claims.TryAdd(cell, (owner, code)) || _claims[cell].Owner == owner;

    internal CellCode? CodeOf(int row, int column)
        => _claims.Count > 0 && _claims.TryGetValue(new CellPosition(row, column), out var claim) ? claim.Code : null;
}
