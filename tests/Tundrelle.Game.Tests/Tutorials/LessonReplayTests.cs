using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Tutorials;
using Tundrelle.Game.Tutorials.Running;
using Tundrelle.Game.Tutorials.View;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Tutorials;

/// <summary>A lesson among the rest of its level: boosters, a loss, and the next attempt.</summary>
public sealed class LessonReplayTests
{
    private readonly World _world = new(new WorldOptions { Content = ShippedContent.All, Seed = 1 });

    private static GamePlay Board => GamePlay.instance!;

    private static double Health => ((BossElement)Board.Elements.Boss!).Health;

    [Fact]
    public void All_boosters_follow_the_moles_card_and_are_paid_once()
    {
        GameRewardType[] kinds = [GameRewardType.Rainbow, GameRewardType.BombPlus, GameRewardType.Rocket, GameRewardType.BombStripe];
        var trial = new LessonTrial(_world, "HelpBoss");
        foreach (var kind in kinds)
            UserProfile.instance!.SetPowerCount((int)kind, 3, PowerSetOperation.PowerUsed, isPowerUsed: false);
        LevelEvents.Current.Started += board => board.Session.powerDetails.AddRange(kinds.Select(PowerDetails.Chosen));
        var (stockAtCard, healthAtCard) = (Array.Empty<int>(), 0.0);
        trial.Walker.Acting += _ => (stockAtCard, healthAtCard) = (Stock(), Health);
        Assert.Null(trial.Run());
        Assert.Equal([3, 3, 3, 3], stockAtCard);
        Assert.Equal([2, 2, 2, 2], Stock());
        Assert.True(Health < healthAtCard);

        int[] Stock() => Array.ConvertAll(kinds, static kind => UserProfile.instance!.GetPowerCount((int)kind));
    }

    /// <param name="step">The step during which the attempt ends; 0 for after the lesson.</param>
    [Theory]
    [InlineData("HelpMatch4", 2, true)]
    [InlineData("HelpBoss", 1, true)]
    [InlineData("HelpBoss", 3, false)]
    [InlineData("HelpBoss", 0, true)]
    [InlineData("HelpSwapPower", 1, false)]
    [InlineData("HelpSwapPower", 2, false)]
    [InlineData("HelpSwapPower", 2, true)]
    [InlineData("HelpMatchDrop", 0, false)]
    public void The_attempt_after_a_lost_or_left_one_has_the_whole_lesson_again(string script, int step, bool isLost)
    {
        var trial = new LessonTrial(_world, script);
        int steps = 0;
        trial.Walker.Acting += _ => steps++;
        trial.Walker.Pause = 1;
        if (step == 0)
            Assert.Null(trial.Run());
        else
            Assert.True(_world.RunUntil(() => steps == step - 1 && GamePlay.instance?.Lesson is LessonRunner { Open: { } shown } runner && shown.Step == runner.Script.Steps[step - 1]));
        trial.Walker.Enabled = false;
        var (length, stock) = (Board.Get<LessonRunner>()!.Script.Steps.Count(static one => one.Name == ""), UserProfile.instance!.GetPowerCount(PowerId.Hammer));
        if (isLost)
        {
            LevelScreen.Lose();
            Assert.True(_world.RunUntil(static () => LevelScreen.Top != "GamePlay", 60));
            _world.Run(2);
            Assert.Null(_world.FindComponent<BlackBgHelp>());
            Assert.True(InputController.canInput && !InputController.instance.isHelpOn);
        }

        LevelLauncher.PlayAgainAlone();
        (steps, trial.Walker.Enabled) = (0, true);
        Assert.True(_world.RunUntil(static () => Board.Session.introDone && Board.Lesson is not null));
        Assert.Null(trial.Run());
        Assert.Equal((length, stock), (steps, UserProfile.instance.GetPowerCount(PowerId.Hammer)));
        Assert.All(LevelScreen.Hud.PowerPanelBottom!.powersList, static button => Assert.True(button.Object.Active));
    }
}
