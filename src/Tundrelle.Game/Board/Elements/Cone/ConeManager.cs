using Tundrelle.Game.Board.Elements.Large;

namespace Tundrelle.Game.Board.Elements.Cones;

/// <summary>One cone on the board.</summary>
/// <param name="picture">Its design and flavour.</param>
public sealed class ConeManager(Footprint footprint, string picture) : LargeObject(footprint)
{
    public string Picture { get; } = picture;

    /// <summary>No rule sets this.</summary>
    public bool _IsCompleted { get; set; }

    public override bool IsReady => _IsCompleted;
}
