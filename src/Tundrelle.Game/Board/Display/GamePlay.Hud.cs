using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    /// <summary>The HUD around this board; a silent one unless a level screen has set itself here.</summary>
    public ILevelHud Hud { get; set; } = new NoHud();

    /// <summary>Sets the moves left and shows them.</summary>
    public void SetMoves(int moves)
    {
        Counters.moveCount = moves;
        Hud.ShowMoves(moves);
    }

    /// <summary>Locks the powers and the settings, because the level is decided.</summary>
    internal void EndPlay()
    {
        Powers.PutAway();
        PlayState.isPowerInUse = true;
        Hud.CloseSettings();
        Hud.HideControls();
    }
}
