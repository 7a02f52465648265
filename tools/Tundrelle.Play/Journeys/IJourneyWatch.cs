using Tundrelle.Engine;

namespace Tundrelle.Play.Journeys;

/// <summary>Follows a whole journey and checks what happens against a rule.</summary>
internal interface IJourneyWatch
{
    /// <summary>Called for each run of the program, before the game starts in it. A fault goes to the world's log as an error.</summary>
    void Follow(World world);

    /// <summary>Called in the last run's world, when the journey is over.</summary>
    /// <returns>What is wrong, or null.</returns>
    string? Conclude();

    /// <summary>What it has seen, in one line.</summary>
    string Summary { get; }
}
