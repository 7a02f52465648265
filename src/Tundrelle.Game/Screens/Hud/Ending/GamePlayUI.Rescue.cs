using Tundrelle.Engine.Sounds;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The HUD's side of a rescue: it opens the offer, and takes the one answer to it.</summary>
public sealed partial class GamePlayUI
{
    /// <summary>The moves, or seconds, that a rescue for coins gives.</summary>
    public const int RescueMoves = 5;

    private const float QuietVolume = 0.3f;

    /// <summary>The current rescue offer was answered. Further answers are ignored.</summary>
    public bool isRescueDone { get; set; }

    /// <returns>False, with nothing opened, in a level that was started alone.</returns>
    public bool OpenRescueScreen()
    {
        if (LevelLauncher.IsAlone)
            return false;
        UserProfile.instance?.RescueScreenPerSessionCount += 1;
        StackManager.instance.SpawnUIScreen("RescueScreen-Ad");
        return true;
    }

    public void OpenSpinScreen()
    {
        InputController.instance.DisableInputForDelay(0.5f);
        StackManager.instance.SpawnUIScreen("SpinScreen");
    }

    /// <summary>The music of an armed power takes the place of the level's until the answer, even under the wheel, the shop and the look at the board.</summary>
    public void AwaitRescue()
    {
        isRescueDone = false;
        PlayAimMusic();
    }

    /// <summary>Handles the answer to a rescue offer. Only the first answer counts.</summary>
    /// <param name="rescueStatus">True when the player takes the extra moves.</param>
    /// <param name="isFromSpin">The wheel adds its moves itself.</param>
    /// <param name="HasWatchedVideoAd">The reward popup adds three moves in place of the five.</param>
    public void OnGameRescueFinished(bool rescueStatus, bool isFromSpin, bool HasWatchedVideoAd = false)
    {
        if (isRescueDone)
            return;
        isRescueDone = true;
        LevelScreenEvents.Current.Exit.ReportRescue(rescueStatus);
        if (!rescueStatus)
        {
            // What plays now leads to the jingle of the loss, and no other piece begins before it.
            Stop(nameof(Change));
            Later(0.4f, Lose);
            return;
        }
        GameProcess.instance?.Resume();
        ShowControls();
        CatAndPandaCharacter?.PlaySadReverseAnimation();
        PlayGirl("Girl_Happy");
        EndAimMusic();
        FadeMusic(1, seconds: 1);
        if (HasWatchedVideoAd && RewardsCommonPopup.Open() is { } popup)
            popup.Start(popup.StartRewardsAnimationForGamePlay(GameRewardType.ThreeMove));
        else if (!isFromSpin)
            IncreaseMoves(RescueMoves);
    }

    private void FadeMusic(float volume, float seconds)
    {
        Stop(nameof(Fade));
        if (gameplayBG is { } music)
            Start(nameof(Fade), Fade(music, volume, seconds));
    }

    private IEnumerator<Wait> Fade(SoundSource music, float volume, float seconds)
    {
        float start = music.Volume;
        for (float time = 0; time < seconds; time += World.Delta)
        {
            music.Volume = float.Lerp(start, volume, time / seconds);
            yield return Wait.NextFrame;
        }
        music.Volume = volume;
    }
}
