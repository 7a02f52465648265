using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>What a level shows around its board, and what it keeps for it: the moves left.</summary>
public sealed partial class GamePlayUI : Component
{
    private sealed class Shared
    {
        public GamePlayUI? Instance { get => field.Live(); set; }
    }

    public static GamePlayUI instance
    {
        get
        {
            var shared = World.Current.Shared<Shared>();
            return shared.Instance ??= new SceneObject(World.Current, nameof(GamePlayUI)).Add<GamePlayUI>();
        }
    }

    /// <summary>The number of the level that is played.</summary>
    public int Level { get; set; } = 1;

    public int moveCount
    {
        get;
        set
        {
            field = value;
            ShownMoves = value;
        }
    }

    /// <summary>The moves that the level began with, and those added since; -1 in a timed level.</summary>
    public int totalMoves { get; set; }

    public int MovesMade => totalMoves - moveCount;

    /// <summary>A power of the player is at work.</summary>
    public bool isPowerInUse { get; set; }

    public bool isGamePaused { get; set; }

    /// <summary>The moves as the player sees them: the one being played is gone already.</summary>
    public int ShownMoves { get; private set; }

    /// <summary>A move begins to count.</summary>
    public void updateMovesCountText() => ShownMoves = Math.Max(0, moveCount - 1);
}
