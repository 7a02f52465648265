using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens;

/// <summary>The way from the map into a level and back, on the fixed levels.</summary>
internal static class MapLoop
{
    /// <summary>A game that stands on the map, without the popups of features.</summary>
    public static LevelScreen OnMap(int furthest = 1, IStore? store = null)
    {
        var game = new LevelScreen(store, level: 1);
        MapEvents.Current.PopupSources.Clear();
        Unlock(furthest);
        LeaveLevel();
        game.WaitForInput(EpisodeScreenManager.ScreenName);
        return game;
    }

    /// <summary>Makes this level the last unlocked one.</summary>
    public static void Unlock(int level)
    {
        UserProfile.instance!.CreatenodeWithDefaultValue(level, "");
        UserProfile.instance.UpdateLevelXmlIfNeeded(doSaveXML: true);
        UserProfile.instance.LoadLevelData();
        UserProfile.instance.World.Preferences.SetInt(StoredKeys.UnlockedEpisode, UserProfile.instance.GetEpisodeNumberFromLevelNumber(level, ""));
    }

    /// <summary>Starts the way to the map without a result.</summary>
    public static void LeaveLevel()
    {
        GamePlayUI.instance.ResetLevel();
        StackManager.instance.ReturnTo(EpisodeScreenManager.ScreenName, 1);
    }

    /// <summary>Puts an empty window "menu" below the map, where the main menu lies in the whole game.</summary>
    public static void PutMenuBelowMap(this LevelScreen game)
    {
        var map = StackManager.instance.PopScreeen()!;
        StackManager.instance.PushScreen(new SceneObject(game.World, "menu"));
        StackManager.instance.PushScreen(map);
    }

    public static void WaitForInput(this LevelScreen game, string window)
        => Assert.True(game.World.RunUntil(() => LevelScreen.Top == window && InputController.canInput, 60), $"{LevelScreen.Top} in place of {window}");

    /// <summary>Does what a click on the level's button does.</summary>
    public static void Choose(this LevelScreen game, int level)
    {
        UserProfile.CurrentLevel = level;
        EpisodeScreen.instance!.OpenBoostScreen();
        game.World.Run(1);
    }

    public static void Play(this LevelScreen game, int level)
    {
        game.Choose(level);
        game.Press("btn-play");
        game.WaitForBoard();
    }

    /// <summary>Clicks a button of the top window.</summary>
    public static void Press(this LevelScreen game, string button)
    {
        game.World.Run(1);
        game.Click(StackManager.instance.PeekScreen()!.FindBelow(button)!);
    }

    public static string TextOf(string label) => StackManager.instance.PeekScreen()!.FindBelow(label)!.Get<Label>()!.Text;

    /// <summary>A side button is made only when it first shows.</summary>
    public static bool HasSideButton(string name) => EpisodeScreen.instance!.Object.FindBelow(name)?.IsActiveInScene == true;

    public static bool Shows(string part) => StackManager.instance.PeekScreen()!.FindBelow(part)!.IsActiveInScene;
}
