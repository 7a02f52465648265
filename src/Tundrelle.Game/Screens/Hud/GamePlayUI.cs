using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Layout;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>
/// The level screen: what a level shows around its board, and what it keeps for it, such as the moves left. It prepares
/// itself each time a level opens. A board that runs without screens gets a bare one, which only keeps and tells.
/// </summary>
public sealed partial class GamePlayUI : Component, INavigationController
{
    private const float ObjectiveDelay = 1.5f;

    public static GamePlayUI instance => Only<GamePlayUI>.Instance ?? Find(World.Current);

    /// <summary>The parent of the running level's panel; it slides in with the board.</summary>
    public SceneObject? BoardRoot { get => field.Live(); set; }

    /// <summary>The running level's own objects, gone between two levels.</summary>
    public SceneObject? GamePlayRootPanel => GameProcess.instance?.Object;

    public Label? txtLevel { get => field.Live(); set; }

    /// <summary>The music of the level; it plays when the screen opens.</summary>
    public SoundSource? gameplayBG { get => field.Live(); set; }

    /// <summary>A power of the player is at work.</summary>
    public bool isPowerInUse { get; set; }

    /// <summary>A window or a show holds the board.</summary>
    public bool isGamePaused { get; set; }

    /// <summary>A lesson or a help is on the screen.</summary>
    public bool isHelpOnScreen { get; set; }

    /// <summary>The variant in which the level is played, for the player's record.</summary>
    public string levelType { get; set; } = "";

    /// <summary>It stands on the level screen and not just beside a board.</summary>
    private bool IsScreen => BoardRoot is not null;

    /// <summary>The level screen may still be hidden, and then it has not entered itself yet.</summary>
    private static GamePlayUI Find(World world)
    {
        var hud = world.Root.GetBelow<GamePlayUI>(alsoInactive: true) ?? new SceneObject(world, nameof(GamePlayUI)).Add<GamePlayUI>();
        Only<GamePlayUI>.Enter(hud);
        return hud;
    }

    protected override void OnCreate() => Only<GamePlayUI>.Enter(this);

    protected override void OnEnable()
    {
        if (!IsScreen)
            return;
        OrientationDetector.OnAppPauseResumeHandle += OnAppPauseResumeHandle;
        isPowerInUse = false;
        isRescueDone = false;
        InputController.instance.DisableInput();
        txtLevel?.setTextWithID("txt_level", new TextFormation("###", UserProfile.CurrentLevel));
        GameUIController.instance.DisableBGSoundForUI();
        gameplayBG?.Clip = World.Content.Sounds.Find(GamePlaySounds.GameplayBgSound);
        HideForOpening();
        Later(ObjectiveDelay, ShowGameObjective);
    }

    protected override void OnDisable()
    {
        if (!IsScreen)
            return;
        OrientationDetector.OnAppPauseResumeHandle -= OnAppPauseResumeHandle;
        CancelCalls();
        levelType = "";
    }

    private void PlayMusic([NamesContent(ContentKind.Sound)] string clip)
    {
        gameplayBG?.Clip = World.Content.Sounds.Find(clip);
        gameplayBG?.Play();
    }
}
