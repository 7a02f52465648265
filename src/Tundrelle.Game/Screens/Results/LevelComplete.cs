using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Results;

/// <summary>The result window of a won level: stars, score and the button to the next level.</summary>
public sealed class LevelComplete : Component, INavigationController
{
    private const float FirstStar = 0.55f;
    private const float NextStar = 0.26f;

    /// <summary>Seconds from a star's appearance to its impact.</summary>
    private const float LandingSeconds = 0.2f;

    private const float CountSeconds = 1.2f;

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

    public Label? ScoreTitleText { get => field.Live(); set; }

    public Label? ScoreText { get => field.Live(); set; }

    /// <summary>Holds the stars "star-1" to "star-3".</summary>
    public SceneObject? Stars { get => field.Live(); set; }

    [Bound]
    public void OnNextButtonPressed() => GameUIController.instance.AnswerTap(this, StartNext);

    /// <summary>The back key starts the next level too, as there is no screen to return to.</summary>
    public bool OnBackButton()
    {
        StartNext();
        return false;
    }

    protected override void OnEnable()
    {
        UnlockNext();
        ScoreText?.CountTo(0, GameProcess.instance?.TotalLevelScore ?? levData?.LevelScore ?? 0, CountSeconds);
        if (GameProcess.instance?.isHighScore == true)
            ScoreTitleText?.setTextWithID("txt_newbest");
        for (int number = 1; number <= levData?.LevelStar; number++)
        {
            int star = number;
            Later(FirstStar + (star - 1) * NextStar, () => Land(star));
        }
    }

    private static void UnlockNext()
        => UserProfile.lastUnlokedLevel = Math.Max(UserProfile.lastUnlokedLevel, Math.Min(UserProfile.CurrentLevel + 1, UserProfile.TotalLevels));

    private void Land(int number)
    {
        if (Stars?.FindBelow($"star-{number}") is not { } star)
            return;
        star.Active = true;
        star.RestartTween("land");
        Later(LandingSeconds, () => Hit(star, number));
    }

    /// <summary>A star's impact: sparks, a shake of the panel and, for the last star, confetti.</summary>
    private void Hit(SceneObject star, int number)
    {
        var pool = ParticleSpawner.ParticlePool;
        pool.Spawn("star_level_map", Object, star.Position);
        star.PunchScale(new Vector3(0.2f, -0.16f, 0), 0.3f, vibrations: 3);
        Stars?.Parent?.PunchAngle(0.3f + 0.2f * number, 0.25f, vibrations: 4);
        if (number == levData?.LevelStar)
            pool.Spawn($"confetti_{number}", Object, Stars!.Position);
        Object.GetOrAdd<SoundSource>().PlayOnce(World.Content.Sounds.Find("starSound", "LevelComplete")?.Climb(number - 1));
    }

    /// <summary>Starts the next level, or replays this one when it is the last.</summary>
    private static void StartNext()
    {
        if (!LevelLauncher.PlayAlone(UserProfile.CurrentLevel + 1))
            LevelLauncher.PlayAgainAlone();
    }
}
