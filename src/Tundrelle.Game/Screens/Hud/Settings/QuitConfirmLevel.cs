using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud.Settings;

/// <summary>The quit confirmation of a running level. Quitting counts as a loss.</summary>
public sealed class QuitConfirmLevel : Component, IPausesLevel
{
    private const float ActionDelay = 0.5f;

    /// <summary>Seconds from the confirmation to the loss.</summary>
    private const float QuitDelay = 0.1f;

    /// <summary>The usual upper half, which gives way to what is at stake in a tournament.</summary>
    public SceneObject MainContent { get; set; } = null!;

    public SceneObject StakeContainer { get; set; } = null!;

    /// <summary>The heart that leaving costs, and its room beside the text.</summary>
    public List<SceneObject> LifeAtStake { get; set; } = [];

    public bool isQuittingGame { get; private set; }

    [Bound]
    public void OnCloseButtonPressed() => Answer(OnClose);

    [Bound]
    public void OnKeepPlayingButtonPressed() => Answer(OnClose);

    [Bound]
    public void OnQuitButtonPressed() => Answer(OnQuit);

    protected override void OnEnable()
    {
        GamePlayUI.instance.HidePowerPanel();
        isQuittingGame = false;
        MainContent.Active = !Stake.ShowPanel(StakeContainer);
        bool costsLife = GameProcess.instance?.CostsLife == true;
        LifeAtStake.ForEach(part => part.Active = costsLife);
    }

    protected override void OnDisable()
    {
        if (!isQuittingGame)
            GamePlayUI.instance.ShowPowerPanel();
    }

    private void Answer(Action action) => GameUIController.instance.AnswerTap(this, action, ActionDelay);

    private void OnClose() => StackManager.instance.Close(Object);

    /// <summary>From here on the level pauses itself.</summary>
    private void OnQuit()
    {
        GameProcess.instance?.Pause();
        OnClose();
        isQuittingGame = true;
        var hud = GamePlayUI.instance;
        hud.gameplayBG?.Stop();
        hud.OnLevelQuit(QuitDelay);
        GamePlay.instance?.Outcome.gameOver = true;
    }
}
