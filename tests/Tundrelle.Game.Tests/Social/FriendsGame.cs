using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Social;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Social;

/// <summary>A game on the map with a social network.</summary>
internal static class FriendsGame
{
    public static FacebookManager Manager => FacebookManager.instance;

    public static ITables Tables => CloudLink.Current.BackEnd.Tables;

    public static LevelScreen OnMap(FakeNetwork network, int furthest = 1, IStore? store = null, Func<DateTime>? clock = null)
    {
        var game = new LevelScreen(store, level: 1, addFeature: () => Manager.Use(network), clock: clock);
        MapEvents.Current.PopupSources.Clear();
        MapLoop.Unlock(furthest);
        MapLoop.LeaveLevel();
        game.WaitForInput(EpisodeScreenManager.ScreenName);
        return game;
    }

    public static LevelScreen LogIn(this LevelScreen game)
    {
        Manager.Login();
        game.World.Run(2);
        game.WaitForInput(EpisodeScreenManager.ScreenName);
        return game;
    }

    public static SceneObject Open(this LevelScreen game, string window)
    {
        var opened = StackManager.instance.SpawnUIScreen(window)!;
        game.World.Run(1);
        return opened;
    }

    /// <summary>Clicks the tick of a row in the top window's list.</summary>
    public static void FlipRow(this LevelScreen game, int index)
    {
        game.World.Run(1);
        game.World.Input.ReportClick(game.World.View.ToPixel(game.World.Find($"row_{index}")!.FindBelow("row-tick")!.Position));
        game.World.Run(0.1);
    }

    /// <summary>Gives a friend a cloud profile and scores from level 1 on.</summary>
    public static void Place(string friend, int lastUnlocked, params int[] scores)
    {
        Tables.Put(Schema.Profiles, Schema.Profiles.Key($"id:{friend}").With(new() { ["FB_Id"] = friend, ["LastUnlockedLevel"] = lastUnlocked }));
        foreach (var (index, score) in scores.Index())
            Tables.Put(Schema.Levels, Schema.Levels.Key($"id:{friend}", index + 1).With(new() { ["LevelScore"] = score }));
    }
}
