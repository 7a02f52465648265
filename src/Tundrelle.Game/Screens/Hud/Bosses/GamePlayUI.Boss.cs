using Tundrelle.Game.Screens.Hud.Bosses;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The level screen's part in a boss fight.</summary>
public sealed partial class GamePlayUI
{
    public BossStage? BossStage { get => field.Live(); set; }

    public void ShowBossIdle() => BossStage?.Character?.PassTime();
}
