using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Board;

/// <summary>What the player takes into the level. Fill it before the opening ends.</summary>
public sealed partial class GameProcess
{
    /// <summary>The boosters, in the order in which they are placed.</summary>
    public List<PowerDetails> powerDetails { get; } = [];

    /// <summary>The rewards of the player's trophy.</summary>
    public List<PowerDetails> TrophyPowerDetails { get; } = [];

    /// <summary>The crown that gives them: 0 none yet, 1 bronze, 2 silver, 3 gold.</summary>
    public int TrophyNumber { get; set; }
}
