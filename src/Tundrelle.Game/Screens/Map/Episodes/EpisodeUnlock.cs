using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Social;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map.Episodes;

/// <summary>Presents the land of a new episode, with a fanfare over which the music is muted.</summary>
public sealed class EpisodeUnlock : Popup, IShareSubject
{
    private const string Fanfare = "episodeUnlockSound";
    private const float Pause = 0.5f;

    public int episodeToUnlock { get; set; } = 2;

    public Label episodeName { get; set; } = null!;

    public LandView land { get; set; } = null!;

    public Image sky { get; set; } = null!;

    public Image rays { get; set; } = null!;

    /// <summary>The colour of the light behind each of the twelve banners.</summary>
    public Tint[] bannerColors { get; set; } = [];

    public int bannerNumber => (episodeToUnlock - 1) % bannerColors.Length + 1;

    int IShareSubject.SharedNumber => episodeToUnlock;

    /// <summary>The episode whose land the player was shown last. Whoever has won the last level of a land stands there until the next one is presented.</summary>
    /// <remarks>A damaged preference can hold any number. There are never more episodes than levels.</remarks>
    public static int LastPresented(World world) => Math.Clamp(world.Preferences.GetInt(StoredKeys.UnlockedEpisode, 1), 1, UserProfile.TotalLevels);

    /// <summary>Opens the popup, unless the player stands at the game's last level.</summary>
    public static void Open(int episode)
    {
        if (UserProfile.lastUnlokedLevel == UserProfile.TotalLevels)
            return;
        World.Current.Preferences.SetInt(StoredKeys.UnlockedEpisode, episode);
        Open("EpisodeUnlockPopup")!.Get<EpisodeUnlock>()!.episodeToUnlock = episode;
    }

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close, Pause);

    protected override void OnEnable()
    {
        InputController.instance.DisableInputForDelay(Pause);
        GameUIController.instance.HushMusic();
        Object.PlaySound(Fanfare);
        float length = World.Content.Sounds.Find(Fanfare)?.Seconds ?? 0;
        Later(Math.Max(0, length - GameUIController.JingleTail), StartBGSound);
    }

    protected override void OnFirstFrame()
    {
        episodeName.Text = EpisodeNames.Of(episodeToUnlock);
        land.Show(episodeToUnlock);
        sky.PictureName = LandLooks.Of(World).ForEpisode(episodeToUnlock).Sky;
        rays.Color = bannerColors[bannerNumber - 1];
    }

    protected override void OnDisable() => StartBGSound();

    private static void StartBGSound() => Only<GameUIController>.Instance?.RaiseMusic();
}
