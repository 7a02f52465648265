namespace Tundrelle.Game.Ui.Audio;

/// <summary>The player's switch for sounds.</summary>
public sealed class SoundButton : AudioSwitch
{
    protected override void OnEnable()
    {
        AudioManager.OnSoundStatusChangedEvent += Show;
        Show(AudioManager.SoundStatus);
    }

    protected override void OnDisable() => AudioManager.OnSoundStatusChangedEvent -= Show;

    /// <summary>The tap that switches the sounds on was still silent, so it sounds now.</summary>
    protected override void Toggle()
    {
        AudioManager.ToggleSoundStatus();
        GameUIController.instance.Object.PlaySound("ButtonTapSound");
    }
}
