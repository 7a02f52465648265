namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>What window and HUD leave of the land behind the board.</summary>
/// <param name="Least">The lower left corner of the window.</param>
/// <param name="Most">Its upper right corner.</param>
/// <param name="Shore">Where the terrace in front begins.</param>
/// <param name="Cliff">Where it ends.</param>
/// <param name="Left">From here on things can be seen above the board.</param>
/// <param name="Ceiling">Up to here.</param>
internal sealed record Outlook(Vector2 Least, Vector2 Most, float Shore, float Cliff, float Left, float Ceiling)
{
    /// <summary>In wide windows, the room between the girl's sign and the board: its lower left corner and its height above that.</summary>
    public (Vector2 Corner, float Ceiling)? BesideGirl { get; init; }

    public bool IsWide => BesideGirl is not null;

    /// <summary>A boss stands on the left end of the terrace in an upright window.</summary>
    public bool HasBossLeft { get; init; }
}
