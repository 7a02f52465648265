using Tundrelle.Engine.Routines;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Map;

public class PopupQueueTests
{
    private readonly List<string> _ran = [];

    [Fact]
    public void An_entry_runs_its_popups_by_priority_each_once_and_the_booster_screen_last()
    {
        var game = MapLoop.OnMap();
        MapEvents.Current.PopupSources.Add(() =>
        {
            Queue("sale", PopupPriority.Sale);
            Queue("gift", PopupPriority.Gift);
            Queue("second gift", PopupPriority.Gift);
            Queue("gift", PopupPriority.RuntimeCondition);
        });
        EpisodeScreenManager.EpisodeData._callBoostScreen = true;
        EpisodeScreenManager.instance!.RestartEntry();
        game.World.Run(1);
        EpisodeScreenManager.instance.RestartEntry();
        Queue("early", PopupPriority.DailyRewards);
        Assert.Empty(_ran);

        game.WaitFor("BoostScreen");
        game.World.Run(5);
        Assert.Equal(["gift", "second gift", "early", "sale"], _ran);
        Assert.Empty(EpisodeScreenManager.lst_popups);
    }

    [Fact]
    public void A_window_opens_at_once_on_an_idle_map_and_holds_the_next_entry_until_half_a_second_after_it_closed()
    {
        var game = MapLoop.OnMap();
        game.World.Run(1);
        EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Window("CommonPopup", PopupPriority.Sale));
        Assert.Equal("CommonPopup", LevelScreen.Top);
        EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Window("CommonPopup", PopupPriority.Gift));
        Queue("next", PopupPriority.Sale);

        game.PressBack();
        game.World.Run(0.4);
        Assert.Empty(_ran);
        game.World.Run(0.2);
        Assert.Equal(["next"], _ran);
        Assert.Equal(EpisodeScreenManager.ScreenName, LevelScreen.Top);
    }

    [Fact]
    public void The_queue_waits_for_the_routine_of_an_entry()
    {
        var game = MapLoop.OnMap();
        game.World.Run(1);
        EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue("boxes", PopupPriority.Gift, Fall));
        Queue("next", PopupPriority.RuntimeCondition);
        game.World.Run(1.9);
        Assert.Empty(_ran);
        game.World.Run(0.2);
        Assert.Equal(["next"], _ran);

        static IEnumerator<Wait> Fall()
        {
            yield return Wait.Seconds(2);
        }
    }

    private void Queue(string name, PopupPriority priority) => EpisodeScreenManager.AddDetailsInPopupList(new PopupQueue(name, priority, () =>
    {
        _ran.Add(name);
        return null;
    }));
}
