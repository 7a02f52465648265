using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Boosters;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud.Combo;

/// <summary>The box that explains each kind of combo, once ever. The level is paused while it shows.</summary>
public sealed class PowerComboHelp : Component
{
    private const string HandKey = "PCHandAnimShown";

    /// <summary>By <see cref="ComboKind"/>; with the words for a timed level, where the extra moves are seconds.</summary>
    private static readonly (string Key, string Banner, string TimedWords)[] s_kinds =
    [
        ("ShownPowerComboHelp", "img-banner", "txt_comboHelpTime"),
        ("ShownPowerComboHelpBoss", "img-banner-boss", "txt_comboHelpBossTime"),
        ("ShownPowerComboHelpCube", "img-banner-cube", "txt_comboHelpCubeTime"),
    ];

    public SceneObject? PowerComboHelpContainer { get => field.Live(); set; }

    public SceneObject? Content { get => field.Live(); set; }

    /// <summary>The combo button. It is drawn in front of the veil while the help shows.</summary>
    public SceneObject? Button { get => field.Live(); set; }

    /// <summary>The tip of the speech bubble; it is moved over the button.</summary>
    public SceneObject? Tail { get => field.Live(); set; }

    /// <summary>Points at the button, with the first help only.</summary>
    public SceneObject? Hand { get => field.Live(); set; }

    public bool IsShown => PowerComboHelpContainer?.Active == true;

    /// <summary>It is the player's turn, and no drag has begun.</summary>
    private bool IsPlayerIdle => PlayersTurn.IsNow && !World.Input.IsDown;

    /// <summary>Shows the help after a delay, if it is still unknown to the player.</summary>
    public void Offer(GamePlay board, float delay) => Start(SetPowerComboHelp(board, delay));

    [Bound]
    public void OnPowerComboHelpButtonPressed() => GameUIController.instance.AnswerTap(this, Close);

    /// <summary>Closes the help if it shows.</summary>
    public void DisableComboHelpforSafeSide()
    {
        if (IsShown)
            Show(false);
    }

    protected override void OnEnable() => LevelEvents.Current.ClosingBegan += OnClosingBegan;

    protected override void OnDisable()
    {
        LevelEvents.Current.ClosingBegan -= OnClosingBegan;
        DisableComboHelpforSafeSide();
    }

    private void OnClosingBegan(GamePlay board) => DisableComboHelpforSafeSide();

    private void Close()
    {
        DisableComboHelpforSafeSide();
        PlayState.OnMessageClosed();
    }

    private IEnumerator<Wait> SetPowerComboHelp(GamePlay board, float delay)
    {
        yield return Wait.Seconds(delay);
        // It pauses the level, which would cut the end of a move short.
        yield return Wait.Until(() => IsMoot(board) || IsPlayerIdle);

        var (key, banner, timedWords) = s_kinds[(int)board.Combo.Kind];
        if (IsMoot(board) || World.Preferences.Has(key))
            yield break;
        World.Preferences.SetInt(key, 1);
        Fill(board.Combo, banner, timedWords);
        GamePlayUI.instance.ShowPowerPanel();
        GameUIController.instance.PlayPopupSound();
        Show(true);
        Hand?.Active = !World.Preferences.Has(HandKey);
        World.Preferences.SetInt(HandKey, 1);
        while (IsShown && Tail is { } tail)
        {
            tail.Position = tail.Position with { X = Button!.Position.X };
            yield return Wait.NextFrame;
        }
    }

    /// <summary>There is no combo left to explain, or a lesson explains something else.</summary>
    private bool IsMoot(GamePlay board)
        => board.IsDestroyed || board.Outcome.IsDecided || board.Session.ComboPowerUsed || Button?.Active != true || InputController.instance.isHelpOn;

    private void Fill(PowerCombo combo, string banner, [NamesContent(ContentKind.Text)] string timedWords)
    {
        foreach (var kind in s_kinds)
            Content?.Find(kind.Banner)?.Active = kind.Banner == banner;
        Content?.Find<Label>($"{banner}/moves/txt-moves")?.Text = $"+{combo.Moves}";
        Content?.Find<Label>($"{banner}/power/img-count/txt-count")?.Text = $"{combo.PowerCount}";
        if (GamePlayUI.instance.IsTimed)
            Content?.Find<Label>($"{banner}/txt-words")?.setTextWithID(timedWords);
    }

    private void Show(bool isShown)
    {
        PowerComboHelpContainer?.Active = isShown;
        Hand?.Active = false;
        foreach (var visual in Button?.GetAllBelow<Visual>(alsoInactive: true) ?? [])
            visual.SortingOrder = isShown ? 1 : 0;
        InputController.instance.HoldBackKey(this, isShown);
        PlayState.SetHelp(this, isShown);
        PlayState.SetPaused(this, isShown);
    }
}
