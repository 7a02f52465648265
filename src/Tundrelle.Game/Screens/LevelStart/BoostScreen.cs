using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.LevelStart.Boosters;
using Tundrelle.Game.Screens.LevelStart.Goals;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.LevelStart;

/// <summary>The window before the current level: its stars, its goals and the choice of boosters. Play takes a life and starts it.</summary>
public sealed class BoostScreen : Component
{
    private const float StartDelay = 0.4f;

    public Label? levelTitle { get; set; }

    public ScreenName ReportedAs { get; set; }

    public GoalPreviewPanel? Goals { get; set; }

    public BoosterPanel? powerContainer { get; set; }

    public PanelHost? Host { get; set; }

    /// <summary>Seconds until the level starts with the free booster of a video.</summary>
    public float FreeStartDelay { get; set; } = StartDelay;

    /// <summary>A level that was passed shows at least one star, even when its record has none.</summary>
    private static int EarnedStars
        => NowPlaying.Record is { } record ? Math.Max(record.LevelStar, record.LevelNo == NowPlaying.Furthest ? 0 : 1) : 0;

    [Bound]
    public void OnPlayButtonPressed()
    {
        if (!InputController.canInput)
            return;
        GameUIController.instance.OnButtonTap(World.Pointer.Clicked);
        StartGameWithDelay(StartDelay);
    }

    protected override void OnCreate() => powerContainer?.StartWanted += () => StartGameWithDelay(FreeStartDelay);

    protected override void OnEnable()
    {
        FirebaseController.analytics.LogScreenName(ReportedAs);
        levelTitle?.setTextWithID("txt_level", new TextFormation("###", UserProfile.CurrentLevel));
        ShowStars();
        UserProfile.instance?.RescueScreenPerSessionCount = 1;
    }

    protected override void OnFirstFrame()
    {
        if (LevelScreenEvents.Current.PreviewSource?.Invoke(level => ShowGoals(() => level)) != true)
            ShowGoals(LevelFiles.Peek);
    }

    private void ShowGoals(Func<LoadedLevel?> find)
    {
        if (IsDestroyed)
            return;
        var preview = LevelLauncher.Playable(find) is { } level ? GoalPreview.Of(level.Document) : new([], "txt_levelObj");
        Goals?.displayObjectives(preview);
        Host?.Show(preview.Boss);
        powerContainer?.Open(preview.HasBossHealth);
    }

    private void ShowStars()
    {
        for (int star = 1; star <= 3; star++)
            Object.FindBelow("Stars-Back")?.Find($"star-{star}/star-active")?.Active = star <= EarnedStars;
    }

    private void StartGameWithDelay(float seconds)
    {
        InputController.instance.DisableInput();
        Later(seconds, StartGame);
    }

    private void StartGame()
    {
        var stack = StackManager.instance;
        if (stack.PeekScreen() != Object || LevelLauncher.Load(UserProfile.CurrentLevel) is not { } level)
        {
            InputController.instance.EnableInput();
            if (stack.PeekScreen() == Object)
                stack.ShowMessage("txt_error", "txt_level_unplayable");
            return;
        }
        stack.PopScreeen();
        LevelLauncher.Play(level).powerDetails.AddRange(powerContainer?.powerDetails ?? []);
        World.Preferences.SetInt(StoredKeys.FirstLaunchLevelPlay, 2);
        Object.OnWindowDepawned();
    }
}
