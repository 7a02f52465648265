using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Screens.Prizes;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Rewards.Daily;

/// <summary>Shows the daily reward that a video has granted once more. The daily bonus closes with it.</summary>
public sealed class DouobleDailyRewards : Popup, IWindowClosed
{
    private SceneObject? _dailyRewards;

    public RewardIcon Icon { get; set; } = null!;

    public void Show(RewardDetails reward, SceneObject dailyRewards)
    {
        _dailyRewards = dailyRewards;
        Icon.Show(reward);
        Object.PlaySound("rewardSound");
    }

    [Bound]
    public void OnClosePressed() => Answer(Close);

    public void OnWindowClosed()
    {
        if (_dailyRewards.Live() is { } below)
            StackManager.instance.Close(below);
    }
}
