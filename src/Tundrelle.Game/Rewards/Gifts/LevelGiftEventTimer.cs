using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>Makes its label show the gift event's remaining time.</summary>
public sealed class LevelGiftEventTimer : Component
{
    protected override void OnEnable()
    {
        LevelGiftEventTimerController.instance.OnLevelGiftTimerUpdateEvent += Show;
        Show(LevelGiftEventTimerController.instance.TimeText);
    }

    protected override void OnDisable() => Only<LevelGiftEventTimerController>.Instance?.OnLevelGiftTimerUpdateEvent -= Show;

    private void Show(string time) => Get<Label>()!.Text = time;
}
