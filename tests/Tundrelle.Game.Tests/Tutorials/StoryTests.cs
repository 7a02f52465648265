using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Help;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Tests.Screens;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Tutorials;
using Tundrelle.Game.Tutorials.Running;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Tutorials;

public sealed class StoryTests
{
    private static bool IsLessonShown => GamePlay.instance?.Lesson is LessonRunner { Open: not null };

    /// <param name="hasNewOrder">The mascot presents an order first, and the story does not lie over him.</param>
    [Theory]
    [InlineData(21, "StoryStep-4", true)]
    [InlineData(41, "StoryStep-5", false)]
    public void A_story_leads_into_its_lesson_the_first_time_only(int level, string story, bool hasNewOrder)
    {
        var game = new LevelScreen(level: 1);
        Constants.showHelp = true;
        LevelLauncher.PlayAlone(level);
        Assert.True(game.World.RunUntil(() => PandaTips.instance is not null || LevelScreen.Top == story, 30));
        Assert.Equal(hasNewOrder, PandaTips.instance is not null);
        game.WaitFor(story);
        Assert.Null(PandaTips.instance);
        game.PressBack();
        StackManager.instance.OnBackButtonPressed(true);
        game.World.Run(8);
        Assert.Equal((story, true, false), (LevelScreen.Top, LevelScreen.Hud.isGamePaused, IsLessonShown));

        game.Press("btn-replay");
        Assert.True(game.World.RunUntil(static () => IsLessonShown, 10));
        Assert.False(LevelScreen.Hud.isGamePaused);

        LevelLauncher.PlayAlone(level);
        game.World.Run(1);
        Assert.True(game.World.RunUntil(static () => IsLessonShown, 20));
    }

    [Theory]
    [InlineData(2, "StoryStep-1")]
    [InlineData(7, "StoryStep-6")]
    [InlineData(501, "StoryStep-7")]
    [InlineData(8, null)]
    public void The_map_tells_its_story_once_and_before_the_booster_screen(int level, string? story)
    {
        var game = MapLoop.OnMap(level);
        Stories.AddTo(game.World);
        EpisodeScreenManager.EpisodeData._callBoostScreen = true;
        EpisodeScreenManager.instance!.RestartEntry();
        if (story is not null)
        {
            game.WaitForInput(story);
            game.World.Run(1);
            game.Press("btn-replay");
        }
        game.WaitForInput("BoostScreen");
        game.PressBack();
        EpisodeScreenManager.instance.RestartEntry();
        game.World.Run(6);
        Assert.Equal(EpisodeScreenManager.ScreenName, LevelScreen.Top);
    }

    [Theory]
    [InlineData("StoryStep-1-Intro", 1)]
    [InlineData("StoryStep-1", 1)]
    [InlineData("StoryStep-2", 2)]
    [InlineData("StoryStep-3", 3)]
    public void A_story_counts_as_seen_when_it_opens_and_starts_no_lesson_by_itself(string story, int step)
    {
        var game = new LevelScreen(level: 1);
        game.World.Preferences.SetInt($"StoryStep{step}Completed", 0);
        StackManager.instance.SpawnUIScreen(story);
        Assert.Equal(1, game.World.Preferences.GetInt($"StoryStep{step}Completed"));
        game.World.Run(1);
        game.Press("btn-replay");
        game.WaitForBoard();
        Assert.Equal(("GamePlay", null, false), (LevelScreen.Top, LevelScreen.Board.Lesson, InputController.instance.isHelpOn));
    }
}
