using Tundrelle.Game.Board.Elements.Shared.LargeObjects;

namespace Tundrelle.Game.Board.Elements.Cone;

/// <summary>One cone on the board.</summary>
/// <param name="picture">Its design and flavour.</param>
public sealed class ConeManager(Footprint footprint, string picture) : LargeObject(footprint)
{
    public string Picture { get; } = picture;

    /// <summary>No rule sets this.</summary>
    public bool _IsCompleted { get; set; }

    public override bool IsReady => _IsCompleted;
}
