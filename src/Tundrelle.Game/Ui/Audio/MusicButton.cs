namespace Tundrelle.Game.Ui.Audio;

/// <summary>The player's switch for music.</summary>
public sealed class MusicButton : AudioSwitch
{
    protected override void OnEnable()
    {
        AudioManager.OnMusicStatusChangedEvent += Show;
        Show(AudioManager.MusicStatus);
    }

    protected override void OnDisable() => AudioManager.OnMusicStatusChangedEvent -= Show;

    protected override void Toggle() => AudioManager.ToggleMusicStatus();
}
