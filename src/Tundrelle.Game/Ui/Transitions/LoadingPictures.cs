using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Ui.Transitions;

/// <summary>Shows one of the six pictures of a loading screen, its children "Loading-Content-1" to "-6".</summary>
public sealed class LoadingPictures : Component
{
    public const int Count = 6;

    private SceneObject? _banner;
    private int _shown;

    /// <summary>Draws a picture each time it is enabled. Otherwise the screen around it chooses.</summary>
    public bool drawsWhenShown { get; set; } = true;

    /// <summary>Adds the banner of the level tournament that the player is in to a loading screen; null outside one.</summary>
    public static SceneObject? ShowEventBanner(SceneObject content)
    {
        if (NowPlaying.Tournament is not { } run)
            return null;
        var banner = content.World.Spawn($"Parts/LevelEvents/Banner_{run.Levels}", content);
        banner.Name = $"img_Event_{run.Levels}";
        banner.FollowLanguage();
        return banner;
    }

    /// <summary>Draws a picture. If one loading screen takes over from another, that one's picture stays.</summary>
    /// <returns>The number of the picture.</returns>
    public int ShowAny()
    {
        int number = World.Shared<Latest>().Pictures.Live() is { IsRunning: true, _shown: > 0 } covered && covered != this
            ? covered._shown
            : World.Looks.Range(1, Count + 1);
        Show(number);
        return number;
    }

    public void Show(int number)
    {
        _shown = number;
        World.Shared<Latest>().Pictures = this;
        for (int picture = 1; picture <= Count; picture++)
            Object.Find($"Loading-Content-{picture}")?.Active = picture == number;
    }

    protected override void OnEnable()
    {
        if (!drawsWhenShown)
            return;
        _banner = ShowEventBanner(Object);
        if (_banner is null)
            ShowAny();
        else
            Show(0);
    }

    protected override void OnDisable() => _banner.Live()?.Destroy();

    private sealed class Latest
    {
        public LoadingPictures? Pictures;
    }
}
