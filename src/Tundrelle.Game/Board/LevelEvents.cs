using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Board;

/// <summary>What happens in the levels of a world, for the floors above. Listeners stay from one level to the next.</summary>
public sealed class LevelEvents
{
    public static LevelEvents Current => World.Current.Shared<LevelEvents>();

    /// <summary>The win is stored and the result is about to open; with this play's score.</summary>
    public event Action<LevelData>? Won;

    /// <summary>The level is lost or quit, and no rescue follows.</summary>
    public event Action? Lost;

    internal void OnWon(LevelData result) => Won?.Invoke(result);

    internal void OnLost() => Lost?.Invoke();
}
