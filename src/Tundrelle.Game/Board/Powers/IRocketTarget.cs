namespace Tundrelle.Game.Board.Powers;

/// <summary>An element at which the player's rockets fly: a boss, as powers and boosters know it.</summary>
public interface IRocketTarget
{
    /// <summary>Rockets fly only at one that has health.</summary>
    bool HasHealth { get; }

    bool IsFighting { get; }

    /// <summary>Where flights end.</summary>
    Vector3 Target { get; }

    /// <summary>Fires one rocket and ends a move that is not counted. Ends when the rocket has hit.</summary>
    IEnumerator<Wait> OnRocketPopPower();

    /// <summary>One blow, in percent of the full health.</summary>
    void reduceMoleHealth(double helathCountToReduce, float delay = 0, bool isFromPower = false);
}
