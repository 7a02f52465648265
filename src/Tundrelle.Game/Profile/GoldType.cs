namespace Tundrelle.Game.Profile;

/// <summary>Where coins come from.</summary>
public enum GoldType
{
    None,
    Purchased,
    Free,

    /// <summary>The price of something that the player gave back.</summary>
    Revert,
}
