using System.Globalization;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Results;

/// <summary>The result window of a won level: stars, score and the button to the next level.</summary>
public sealed class LevelComplete : ResultScreen
{
    /// <summary>Seconds before each star appears, and from then until its impact.</summary>
    private const float StarPause = 0.3f;

    /// <summary>Seconds from a star's impact until it begins to shine.</summary>
    private const float ShineDelay = 1.06f;

    private sealed class Shared
    {
        public LevelData? Data;
    }

    /// <summary>The record to show. Set it before opening the window.</summary>
    public static LevelData? levData
    {
        get => World.Current.Shared<Shared>().Data;
        set => World.Current.Shared<Shared>().Data = value;
    }

    public Label? levelTitle { get; set; }

    public Label? ScoreTitleText { get; set; }

    public Label? ScoreText { get; set; }

    /// <summary>Holds "star-1" to "star-3", each with the landing "star_levelComplete" and the shining "star-active".</summary>
    public SceneObject? Stars { get; set; }

    /// <summary>The burst at the end of the opening transition.</summary>
    public SceneObject? Levelparticle { get; set; }

    public SceneObject? btnNext { get; set; }

    /// <summary>Those of the record, which keeps the most that were ever won.</summary>
    internal static int StarsWon => levData?.LevelStar ?? 1;

    [Bound]
    public void OnNextButtonPressed() => Answer(Next);

    /// <summary>The opening transition calls this at its end.</summary>
    [Bound]
    public void OnCompleteTransition()
    {
        if (Levelparticle is not { Active: false })
            return;
        Object.PlaySound("popupparticle");
        Levelparticle.Active = true;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        int level = UserProfile.CurrentLevel;
        if (UserProfile.instance is { } profile)
            WinProgress.Note(profile, level);
        levelTitle?.setTextWithID("txt_levelComplete", new TextFormation("###", level));
        ScoreTitleText?.setTextWithID(GameProcess.instance?.isHighScore == true ? "txt_newbest" : "txt_score");
        ScoreText?.Text = (GameProcess.instance?.TotalLevelScore ?? levData?.LevelScore ?? 0).ToString("N0", CultureInfo.InvariantCulture);
        btnNext?.Active = level < NowPlaying.Levels || LevelLauncher.IsAlone;
        Start(LandStars(StarsWon));
    }

    private void Next()
    {
        int next = GameMode.withCreator ? UserProfile.CurrentLevel + 1 : Math.Min(UserProfile.CurrentLevel + 1, NowPlaying.Levels);
        if (LevelLauncher.IsAlone)
        {
            if (LevelLauncher.IsGiven || !LevelLauncher.PlayAlone(next))
                LevelLauncher.PlayAgainAlone();
            return;
        }
        UserProfile.CurrentLevel = next;
        if (GameMode.withCreator)
            UserProfile.LevelName = $"{next}";
        CloseForBoostScreen();
    }

    private IEnumerator<Wait> LandStars(int levelStars)
    {
        for (int number = 1; number <= levelStars && Stars?.Find($"star-{number}") is { } star; number++)
        {
            yield return Wait.Seconds(StarPause);
            star.Find("star_levelComplete")?.Active = true;
            yield return Wait.Seconds(StarPause);
            Hit(star, number);
            Start(ResetStar(star, isLast: number == levelStars));
        }
    }

    /// <summary>When the last star shines, a pulse runs through all of them.</summary>
    private IEnumerator<Wait> ResetStar(SceneObject star, bool isLast)
    {
        yield return Wait.Seconds(ShineDelay);
        star.Find("star-active")?.Active = true;
        if (isLast)
            Stars?.Get<StateMachine>()?.SetNumber("StarValue", StarsWon);
    }

    /// <summary>A star's impact: sparks, a shake of the panel, a hop of the score and, for the last star, confetti.</summary>
    private void Hit(SceneObject star, int number)
    {
        var pool = ParticleSpawner.ParticlePool;
        pool.Spawn("star_won", Object, star.Position);
        star.PunchScale(new Vector3(0.2f, -0.16f, 0), 0.3f, vibrations: 3);
        Stars?.Parent?.PunchAngle(0.3f + 0.2f * number, 0.25f, vibrations: 4);
        ScoreText?.Bump();
        if (number == StarsWon)
            pool.Spawn($"confetti_{number}", Object, Stars!.Position);
        Object.GetOrAdd<SoundSource>().PlayOnce(World.Content.Sounds.Find("starSound", "LevelComplete")?.Climb(number - 1));
    }
}
