using Tundrelle.Engine.Animation;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Intro;

/// <summary>The scene that ends the intro level: a portal opens over the board, and the girl and her three stars travel through it to the map.</summary>
public sealed class @intro : Component
{
    private const string FirstPlay = StoredKeys.Level1PlayedFirstTime;
    private const float CloudSeconds = 0.8f;

    /// <summary>Stands in the middle of the board, and holds the ice effects and the flash.</summary>
    public SceneObject centre { get; set; } = null!;

    public SceneObject iceBlast { get; set; } = null!;

    public SceneObject flash { get; set; } = null!;

    public SceneObject portal { get; set; } = null!;

    /// <summary>The rings and streaks that rush past.</summary>
    public SceneObject speed { get; set; } = null!;

    /// <summary>Ends the intro level, whose win is stored, and brings up the map in place of a result window.</summary>
    public static void introAnim()
    {
        var preferences = World.Current.Preferences;
        if (preferences.GetInt(FirstPlay) == 1)
            preferences.SetInt(FirstPlay, 2);
        if (UserProfile.instance is { } profile)
            WinProgress.Note(profile, UserProfile.CurrentLevel);
        GamePlayUI.instance.ResetLevel();
        PlayState.isPowerInUse = false;
        EpisodeScreenManager.IntroAnimationRunning = stateStarAnim.instance is not null;
        StackManager.instance.PopScreeen()?.Active = false;
        StackManager.instance.SpawnUIScreen(EpisodeScreenManager.ScreenName);
    }

    /// <summary>Plays the scene, and ends when clouds cover the window.</summary>
    /// <param name="boardCentre">The world position where the candies gather.</param>
    /// <param name="hudStars">The three stars of the star bar.</param>
    public IEnumerator<Wait> Play(Vector3 boardCentre, IReadOnlyList<SceneObject> hudStars)
    {
        var stars = Get<stateStarAnim>()!;
        centre.Position = boardCentre with { Z = centre.Position.Z };
        yield return Wait.Seconds(0.6f);
        Object.PlaySound("_intro_Ice_Break_full");
        iceBlast.Active = true;
        yield return Wait.Seconds(0.1f);
        flash.Active = true;
        yield return Wait.Seconds(0.2f);
        portal.Active = true;
        yield return Wait.Seconds(1);
        foreach (var (index, hudStar) in hudStars.Index())
        {
            stars.Lift(index, hudStar);
            speed.Active = index > 0;
            yield return Wait.Seconds(0.3f);
        }
        yield return Wait.Seconds(0.4f);
        Object.PlaySound("_intro_Windchimes");
        Object.RestartTween("float", below: true);
        yield return Wait.Seconds(3.8f - CloudSeconds);
        Object.RestartTween("cover", below: true);
        yield return Wait.Seconds(CloudSeconds);
        portal.Active = centre.Active = false;
    }
}
