using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Layout;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>
/// The level screen: the HUD around the board, and the way from a level's opening to its result. It resets itself
/// each time it is enabled.
/// </summary>
public sealed partial class GamePlayUI : Component, ILevelHud, INavigationController
{
    private const float ObjectiveDelay = 1.5f;

    public static GamePlayUI instance => Only<GamePlayUI>.Instance ?? Find(World.Current);

    /// <summary>The parent of the running level's panel; it slides in with the board.</summary>
    public SceneObject? BoardRoot { get => field.Live(); set; }

    /// <summary>The root object of the running level; null between levels.</summary>
    public SceneObject? GamePlayRootPanel => GameProcess.instance?.Object;

    /// <summary>Holds goals, stars, moves and the girl; hidden behind a result.</summary>
    public SceneObject? TopPanel { get => field.Live(); set; }

    /// <summary>Where running tournaments show their scores.</summary>
    public SceneObject? Standings { get => field.Live(); set; }

    public Label? txtLevel { get => field.Live(); set; }

    /// <inheritdoc cref="PlayState.isPowerInUse"/>
    public bool isPowerInUse { get => PlayState.isPowerInUse; set => PlayState.isPowerInUse = value; }

    /// <summary><inheritdoc cref="PlayState.isGamePaused"/> Setting it ends no other owner's pause.</summary>
    public bool isGamePaused { get => PlayState.isGamePaused; set => PlayState.SetPaused(this, value); }

    /// <summary><inheritdoc cref="PlayState.isHelpOnScreen"/> Setting it ends no other owner's help.</summary>
    public bool isHelpOnScreen { get => PlayState.isHelpOnScreen; set => PlayState.SetHelp(this, value); }

    /// <inheritdoc cref="GameProcess.levelType"/>
    public string levelType => GameProcess.instance?.levelType ?? "";

    /// <summary>Begins a level inside this screen.</summary>
    public void Play(LoadedLevel level)
    {
        var session = GameProcess.Begin(World, level.Document, level.LevelName, BoardRoot);
        session.levelType = level.LevelType;
        session.Get<GamePlay>()!.Hud = this;
    }

    /// <summary>A level screen that was never active has not registered yet. A HUD part shown alone gets an inactive stand-in.</summary>
    private static GamePlayUI Find(World world)
    {
        var hud = world.Root.GetBelow<GamePlayUI>(alsoInactive: true)
            ?? new SceneObject(world, nameof(GamePlayUI)) { Active = false }.Add<GamePlayUI>();
        Only<GamePlayUI>.Enter(hud);
        return hud;
    }

    protected override void OnCreate() => Only<GamePlayUI>.Enter(this);

    protected override void OnEnable()
    {
        OrientationDetector.OnAppPauseResumeHandle += OnAppPauseResumeHandle;
        if (UserProfile.instance?.haveUnlockPowerInBoost == true)
        {
            UserProfile.CountAndReportShare(UserProperty.ACC_BoostPowerP, StoredKeys.BoostPowersUsed, StoredKeys.BoostOpenPlayedCount);
            UserProfile.CallTestToast(StoredKeys.BoostOpenPlayedCount, ("BoostPowerPercent", StoredKeys.BoostPowersUsed, StoredKeys.BoostOpenPlayedCount));
        }
        isPowerInUse = false;
        isRescueDone = false;
        InputController.instance.DisableInput();
        TopPanel?.Active = true;
        txtScore?.Text = "0";
        txtLevel?.setTextWithID("txt_level", new TextFormation("###", UserProfile.CurrentLevel));
        BeginLevelMusic();
        HideForOpening();
        HideForRecording();
        Later(ObjectiveDelay, ShowGameObjective);
        LevelScreenEvents.Current.OnSetUp(this);
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnAppPauseResumeHandle -= OnAppPauseResumeHandle;
        CancelCalls();
        (isGamePaused, isHelpOnScreen) = (false, false);
        ShowCreatorTab();
        LevelScreenEvents.Current.OnTornDown(this);
    }
}
