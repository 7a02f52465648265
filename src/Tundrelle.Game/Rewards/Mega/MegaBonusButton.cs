using Tundrelle.Engine.Binding;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Rewards.Mega;

/// <summary>The map's side button that opens the mega bonus. It wears a badge while a gift is waiting.</summary>
public sealed class MegaBonusButton : Component
{
    [Bound]
    public void OnMegabonusButtonPressed() => GameUIController.instance.AnswerTap(this, OpenMegaBonus);

    protected override void OnEnable() => Start(WatchGift());

    private static void OpenMegaBonus()
    {
        if (StackManager.instance.PeekScreenName() == EpisodeScreenManager.ScreenName)
            StackManager.instance.SpawnUIScreen(MegaBonus.WindowName);
    }

    private IEnumerator<Wait> WatchGift()
    {
        var badge = Object.FindBelow("badge")!;
        while (true)
        {
            badge.Active = MegaBonusManager.instance.ShowMegaBonus;
            yield return Wait.Seconds(1);
        }
    }
}
