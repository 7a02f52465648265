using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Boosters;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud.Combo;

/// <summary>The combo button beside the power bar. It shows only while a video is available, even for the free first combo.</summary>
public sealed class PowerComboOffer : Component
{
    /// <summary>Seconds from the offer to its help, at a level's start and after a lesson.</summary>
    private const float HelpDelay = 7;
    private const float HelpDelayAfterLesson = 1;

    /// <summary>The button's pictures, by <see cref="ComboKind"/>.</summary>
    private static readonly string[] s_pictures = ["powers/p-2", "powers/p-3", "powers/p-4"];

    public SceneObject? PowerComboButton { get => field.Live(); set; }

    /// <summary>Keeps the place of a used combo, so that the powers beside it stay where they are.</summary>
    public SceneObject? UsedPlace { get => field.Live(); set; }

    public Label? PowerCombo_MovesCount { get => field.Live(); set; }

    public PowerComboHelp? Help { get => field.Live(); set; }

    public bool isFreePowerCombo => !World.Preferences.Has(PowerCombo.FreeComboKey);

    /// <summary>A combo was asked for and is still to come: the level's time stands still. Whoever plays its video clears it when that fails.</summary>
    public bool isPowerComboClicked
    {
        get;
        set
        {
            field = value;
            PlayState.SetPaused(this, value);
        }
    }

    private static IMovesVideo? Video => LevelScreenEvents.Current.MovesVideo is { IsAvailable: true } video ? video : null;

    public void CheckForPowerComboFromHelp() => Start(CheckForPowerCombo(isFromHelp: true));

    public IEnumerator<Wait> CheckForPowerCombo(bool isFromHelp)
    {
        yield return Wait.Seconds(0.5f);
        if (GamePlay.instance is not { } board || PowerComboButton is not { } button)
            yield break;
        button.Active = PowerCombo.IsAllowed && Video is not null && !IsSpent(board);
        if (!button.Active)
            yield break;
        board.Session.haveComboOnStart = true;
        PowerCombo_MovesCount?.Text = $"+{board.Combo.Moves}";
        foreach (var kind in Enum.GetValues<ComboKind>())
            button.Find(s_pictures[(int)kind])?.Active = kind == board.Combo.Kind;
        ShowPrice();
        Help?.Offer(board, isFromHelp ? HelpDelayAfterLesson : HelpDelay);
    }

    [Bound]
    public void OnPowerComboButtonClicked()
    {
        if (!PlayersTurn.IsNowDespite(Help?.IsShown == true ? Hindrance.Pause | Hindrance.Help : Hindrance.None))
            return;
        isPowerComboClicked = true;
        GameUIController.instance.AnswerTap(this, OnPowerComboButton);
    }

    /// <summary>Plays the combo that the player has asked for. Does nothing unless <see cref="isPowerComboClicked"/> is set.</summary>
    public void GrantPowerCombo()
    {
        if (isPowerComboClicked && GamePlay.instance is { } board)
            Start(Grant(board));
    }

    protected override void OnEnable()
    {
        LevelScreenEvents.Current.HelpShown += Hide;
        LevelScreenEvents.Current.HelpClosed += CheckForPowerComboFromHelp;
        isPowerComboClicked = false;
        UsedPlace?.Active = false;
        Hide();
        Start(CheckForPowerCombo(isFromHelp: false));
    }

    protected override void OnDisable()
    {
        LevelScreenEvents.Current.HelpShown -= Hide;
        LevelScreenEvents.Current.HelpClosed -= CheckForPowerComboFromHelp;
        CancelCalls();
        isPowerComboClicked = false;
    }

    private static bool IsSpent(GamePlay board) => board.Session.ComboPowerUsed && FirebaseController.remoteConfig.multiple_combo_inlevel == 0;

    private void OnPowerComboButton()
    {
        bool isFree = isFreePowerCombo;
        World.Preferences.SetInt(PowerCombo.FreeComboKey, isFree ? 1 : 2);
        Help?.DisableComboHelpforSafeSide();
        bool isOnline = UserProfile.instance?.isInternetAvailable() == true;
        if (!isFree && (Video is null || !isOnline))
        {
            isPowerComboClicked = false;
            StackManager.instance.ShowMessage("txt_note", isOnline ? "txt_notVideoMsg" : "msg_internet");
            return;
        }
        FirebaseController.Instance.LogCrashlyticsLogs($"{StackManager.instance.PeekScreenName()}_PowerCombo");
        if (isFree)
            GrantPowerCombo();
        else
            Video!.Show();
    }

    private IEnumerator<Wait> Grant(GamePlay board)
    {
        isPowerComboClicked = false;
        GamePlayUI.instance.HideControls();
        yield return board.Start(board.Combo.Grant());
        if (board.IsDestroyed)
            yield break;
        PowerComboButton?.Active = PowerCombo.IsAllowed && !IsSpent(board);
        UsedPlace?.Active = PowerComboButton?.Active == false;
        ShowPrice();
        if (!board.Outcome.IsDecided)
            GamePlayUI.instance.ShowControls();
    }

    private void ShowPrice()
    {
        PowerComboButton?.Find("BG-Free")?.Active = isFreePowerCombo;
        PowerComboButton?.Find("BG-2")?.Active = !isFreePowerCombo;
    }

    private void Hide() => PowerComboButton?.Active = false;
}
