using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Board.Powers;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud.Powers;

/// <summary>The power bar. It shows the stock and hands presses to the board's <see cref="PlayerPowers"/>.</summary>
public sealed class PowerPanel : Component
{
    /// <summary>With this many moves or fewer left, rays point at an owned power.</summary>
    public const int HintMoves = 10;

    private const float HintDelay = 2;
    private const float HintSeconds = 3;
    private const float HintPause = 5;

    private PowerButton? _hinted;

    /// <summary>The rack: the row that holds the buttons.</summary>
    public SceneObject? Row { get => field.Live(); set; }

    /// <summary>The buttons that this level shows, from left to right.</summary>
    public List<PowerButton> powersList { get; } = [];

    private IEnumerable<PowerButton> Buttons => Row!.Children.Select(static child => child.Get<PowerButton>()).OfType<PowerButton>();

    public PowerButton? Find(int powerId) => Buttons.FirstOrDefault(button => button.Id == powerId);

    /// <summary>Chooses, orders and fills the buttons for a level that was just read.</summary>
    public void setPowerStatus(GamePlay board)
    {
        StopHint();
        // The bomb waits at the end while it is locked; after that the fill-tray power, which comes and goes, stands there.
        Find(GameProcess.IsPowerUnlocked(PowerId.Bomb) ? PowerId.FillTray : PowerId.Bomb)!.Object.MoveToFront();
        powersList.Clear();
        foreach (var button in Buttons)
        {
            button.Object.Active = IsShown(button, board);
            button.ShowArmed(false);
            button.Dim(false);
            if (button.Object.Active)
                powersList.Add(button);
        }
        SetPowerCounts();
    }

    /// <summary>Shows the lock or the stock on every button. The bar does so by itself whenever a count changes.</summary>
    public void SetPowerCounts()
    {
        foreach (var button in Buttons)
            button.Show();
    }

    /// <summary>Lights the button of the armed power and fades the others; null for none.</summary>
    public void ShowArmed(int? powerId)
    {
        foreach (var button in powersList)
        {
            button.ShowArmed(button.Id == powerId);
            button.Dim(powerId is not null && button.Id != powerId);
        }
    }

    /// <summary>Handles the press of a power's button.</summary>
    [Bound]
    public void OnPowerSelected(int powerId)
    {
        World.FindComponent<GamePlayInput>()?.ClearTappedObjects();
        if (GamePlay.instance is not { } board || Find(powerId) is not { } button)
            return;
        bool isAwaited = board.Powers.Lesson is { Stage: PowerLessonStage.AwaitsPress, PowerId: not PowerId.Bomb } lesson && lesson.PowerId == powerId;
        // Not PlayersTurn: an armed power is given back by another press. The board checks the rest before it arms one.
        if (!isAwaited && !(InputController.canInput && InputController.allowTouch))
            return;
        if (button.OffersVideo && !isAwaited)
        {
            if (!PlayState.isPowerInUse)
                PlayVideo(powerId);
            return;
        }
        StopHint();
        GameUIController.instance.OnButtonTap(World.Pointer.Clicked);
        board.Session.CheckServerPowerCount(powerId);
    }

    /// <summary>Starts the rays that point at a random owned power, every ten seconds, until one is pressed or the moves run out.</summary>
    public void StartHint()
    {
        StopHint();
        Start(nameof(CheckForPowerAnimation), CheckForPowerAnimation());
    }

    /// <summary>Pauses the level while the video for a power plays, and until that power has landed on its button.</summary>
    public void AwaitPower(bool isComing)
    {
        PlayState.SetPaused(this, isComing);
        PlayState.SetHelp(this, isComing);
    }

    protected override void OnEnable()
    {
        UserProfile.OnPowerCountChanged += Refresh;
        LevelEvents.Current.PowerWanted += ShowEmpty;
    }

    protected override void OnDisable()
    {
        UserProfile.OnPowerCountChanged -= Refresh;
        LevelEvents.Current.PowerWanted -= ShowEmpty;
        StopHint();
        AwaitPower(false);
    }

    private static bool IsShown(PowerButton button, GamePlay board) => button.Id switch
    {
        PowerId.PlusOne => !board.Session.isCookieKidLevel,
        PowerId.CookieBreaker => board.Session.isCookieKidLevel,
        PowerId.FillTray => button.IsUnlocked && board.Powers.Find(button.Id) is { IsAvailable: true },
        PowerId.Rocket => button.IsUnlocked && board.Rules.IsOpen(Objective.FirstBoss),
        PowerId.Swap => button.IsUnlocked,
        _ => true,
    };

    private void PlayVideo(int powerId)
    {
        if (LevelScreenEvents.Current.PlayPowerVideo?.Invoke(powerId) == true)
            AwaitPower(true);
        else
            StackManager.instance.ShowMessage("txt_note", "txt_notVideoMsg");
    }

    private void Refresh(int powerId) => Find(powerId)?.Show();

    private void ShowEmpty(int powerId) => Find(powerId)?.ShowEmpty();

    private void StopHint()
    {
        Stop(nameof(CheckForPowerAnimation));
        _hinted.Live()?.HintRays.Active = false;
    }

    private IEnumerator<Wait> CheckForPowerAnimation()
    {
        while (GamePlayUI.instance.ShownMoves is >= 1 and <= HintMoves && !PlayState.isPowerInUse)
        {
            yield return Wait.Seconds(HintDelay);
            var owned = powersList.FindAll(static button => button.IsUnlocked && button.Count > 0);
            if (owned.Count == 0)
                yield break;
            _hinted = World.Looks.Pick(owned);
            _hinted.HintRays.Active = true;
            yield return Wait.Seconds(HintSeconds);
            _hinted.HintRays.Active = false;
            yield return Wait.Seconds(HintPause);
        }
    }
}
