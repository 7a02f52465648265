using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud.Powers;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The power bar, and what the level screen does while a power is armed.</summary>
public sealed partial class GamePlayUI
{
    public PowerPanel? PowerPanelBottom { get => field.Live(); set; }

    public AimShade? AimShade { get => field.Live(); set; }

    public Combo.PowerComboOffer? PowerCombo => Get<Combo.PowerComboOffer>();

    /// <summary>The level is not won and is not the intro level.</summary>
    private bool CanUsePowers => GamePlay.instance?.Outcome is { gameComplete: false, askedOnce: false } && !UserProfile.IsIntroLevel;

    public void ShowPowerPanel()
    {
        if (CanUsePowers && !isVideoRecordEnabled)
            PowerPanelBottom?.Object.RestartTween("GP-1");
    }

    public void HidePowerPanel() => PowerPanelBottom?.Object.RestartTween("GP-0");

    /// <summary>Shows a power's stock. The bar follows the profile by itself; this is for the two special looks.</summary>
    /// <param name="isfromPurchse">Reveals the new count after a moment, with a burst.</param>
    /// <param name="isFromVideo">With none left, offers a video for a free one.</param>
    public void setGamePowerTextCount(int powerId, bool isfromPurchse, bool isFromVideo)
    {
        var button = PowerPanelBottom?.Find(powerId);
        if (isfromPurchse && !isFromVideo)
            button?.ShowPurchase();
        else
            button?.Show(isFromVideo);
    }

    private void ShowPowers(GamePlay board)
    {
        PowerPanelBottom?.setPowerStatus(board);
        board.Powers.AimBegan += ShowAim;
        board.Powers.AimEnded += EndAim;
    }

    private void ShowAim(int powerId)
    {
        PowerPanelBottom?.ShowArmed(powerId);
        // A lesson has a veil of its own.
        if (GamePlay.instance is { Lesson: null } board)
            AimShade?.Show(board, PowerPanelBottom?.Find(powerId)?.ArmedRays);
        HideSettingPanel();
        PlayGirl("Girl_Dance_start");
        CatAndPandaCharacter?.PlayHappyAnimation(shouldPlayInLoop: true);
        PlayAimMusic();
    }

    private void EndAim()
    {
        PowerPanelBottom?.ShowArmed(null);
        AimShade?.Hide();
        if (!InputController.instance.isHelpOn)
            ShowSettingPanel();
        GirlCharacter?.EndDance();
        CatAndPandaCharacter?.PlayIdleAnimation();
        EndAimMusic();
    }
}
