using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Menu.Ornaments;

/// <summary>Shows a visitor, such as a bat, for five seconds now and then; never during the first level.</summary>
public sealed class Mainscreen_batAnim : Decoration
{
    private const float FirstDelay = 1;
    private const float VisitSeconds = 5;

    public SceneObject? bat { get => field.Live(); set; }

    /// <summary>Seconds from one visit to the next.</summary>
    public float Delay { get; set; } = 11;

    protected override void OnEnable()
    {
        Hide();
        Later(FirstDelay, Visit, Delay);
    }

    protected override void OnDisable() => CancelCalls();

    private void Visit()
    {
        if (GamePlay.instance is null || UserProfile.CurrentLevel != 1 || NowPlaying.IsThemeEpisode)
            bat?.Active = true;
        Later(VisitSeconds, Hide);
    }

    private void Hide() => bat?.Active = false;
}
