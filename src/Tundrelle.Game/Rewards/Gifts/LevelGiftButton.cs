using Tundrelle.Engine.Binding;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>The marker of an unclaimed box on the map. It leaves when its box is claimed or the time is over.</summary>
public sealed class LevelGiftButton : Component
{
    private const float TouchSeconds = 0.35f;

    /// <summary>The level that earns the box.</summary>
    public int Level { get; set; }

    public GiftBox? box { get; set; }

    public SceneObject? timerObject { get; set; }

    private static LevelGiftEventController Gifts => LevelGiftEventController.instance;

    public void SetIdleAnimation() => ShowTimer();

    public void OnFallDownComplete()
    {
        box!.Land();
        Object.PlaySound("giftBoxLand");
        Object.Find("landing")!.Active = true;
        ShowTimer();
    }

    [Bound]
    public void OnGiftButtonClicked()
    {
        if (InputController.canInput)
            box!.Touch();
        GameUIController.instance.AnswerTap(this, OpenGift, TouchSeconds);
    }

    protected override void OnEnable()
    {
        Gifts.OnLevelGiftCollected += OnCollected;
        Gifts.OnLevelGiftTimerStopped += Leave;
        if (LevelGiftEventTimerController.instance.RemainingTime <= 0)
            Leave();
    }

    protected override void OnDisable()
    {
        Gifts.OnLevelGiftCollected -= OnCollected;
        Gifts.OnLevelGiftTimerStopped -= Leave;
    }

    private void ShowTimer() => timerObject!.Active = true;

    private void OpenGift() => StackManager.instance.SpawnUIScreen(LevelGiftEventScreen.WindowName)?.Get<LevelGiftEventScreen>()!.levelNo = Level;

    private void OnCollected(int level)
    {
        if (level == Level)
            Leave();
    }

    private void Leave() => Object.Destroy();
}
