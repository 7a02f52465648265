using Tundrelle.Game.Board;
using Tundrelle.Game.Screens.Hud.Bosses;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The level screen's part in a boss fight.</summary>
public sealed partial class GamePlayUI
{
    private const string MoleBgSound = nameof(MoleBgSound);

    public BossStage? BossStage { get => field.Live(); set; }

    /// <summary>The boss has arrived: its music replaces the level's, unless the level has ended already.</summary>
    public void PlayBossMusic()
    {
        if (GamePlay.instance?.Outcome is { gameComplete: false, gameOver: false })
            PlayMusic(MoleBgSound);
    }

    public void ShowBossIdle() => BossStage?.Character?.PassTime();
}
