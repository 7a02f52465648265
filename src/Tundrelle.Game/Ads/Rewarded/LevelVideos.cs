using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Hud.Combo;

namespace Tundrelle.Game.Ads.Rewarded;

/// <summary>Plays the videos that the HUD's own buttons ask for: the power combo and a free power.</summary>
internal sealed class LevelVideos : IMovesVideo
{
    public bool IsAvailable => RewardedVideo.IsAvailable(AdPlacement.GamePlayMoves);

    public static void AddTo(World world)
    {
        var screen = world.Shared<LevelScreenEvents>();
        screen.MovesVideo ??= new LevelVideos();
        screen.PlayPowerVideo = PlayPowerVideo;
        screen.PauseVetoes.Add(static () => RewardedVideo.IsPlaying);
    }

    public void Show()
    {
        var combo = GamePlayUI.instance.PowerCombo!;
        if (!RewardedVideo.Show(combo, AdPlacement.GamePlayMoves, combo.GrantPowerCombo, () => combo.isPowerComboClicked = false))
            combo.isPowerComboClicked = false;
    }

    private static bool PlayPowerVideo(int powerId)
    {
        var hud = GamePlayUI.instance;
        return RewardedVideo.Show(hud, AdPlacement.FreePower, completed: () =>
        {
            VideoPowers.Grant(powerId);
            VideoPowers.ClaimVideoGift(powerId);
        }, failed: () => hud.PowerPanelBottom?.AwaitPower(false));
    }
}
