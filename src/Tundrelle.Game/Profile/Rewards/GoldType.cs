namespace Tundrelle.Game.Profile;

/// <summary>Where coins come from.</summary>
public enum GoldType
{
    None,
    Purchased,
    Free,

    /// <summary>A refund.</summary>
    Revert,
}
