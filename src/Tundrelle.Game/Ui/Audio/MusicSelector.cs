using System.Globalization;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui.Controls;

namespace Tundrelle.Game.Ui.Audio;

/// <summary>The volume of the music: a slider and its value. It shows while the music is on.</summary>
public sealed class MusicSelector : Component
{
    private const string VolumeKey = "MusicVolume";

    public SceneObject? Panel { get => field.Live(); set; }

    public Slider volumeSlider { get; set; } = null!;

    public Label txt { get; set; } = null!;

    /// <summary>From 0 to 1.</summary>
    public static float MusicVolume => World.Current.Sounds.MusicVolume;

    /// <summary>Restores the volume of the last run.</summary>
    internal static void ReadVolume()
        => World.Current.Sounds.MusicVolume = World.Current.Preferences.GetFloat(VolumeKey, 1) is >= 0 and <= 1 and var stored ? stored : 1;

    [Bound]
    public void OnVolumeChange(float value)
    {
        World.Sounds.MusicVolume = value;
        World.Preferences.SetFloat(VolumeKey, value);
        ShowValue();
    }

    protected override void OnEnable()
    {
        AudioManager.OnMusicStatusChangedEvent += Show;
        volumeSlider.Value = MusicVolume;
        ShowValue();
        Show(AudioManager.MusicStatus);
    }

    protected override void OnDisable() => AudioManager.OnMusicStatusChangedEvent -= Show;

    private void Show(bool isOn) => Panel?.Active = isOn;

    private void ShowValue() => txt.Text = volumeSlider.Value.ToString("00.00", CultureInfo.InvariantCulture);
}
