using Tundrelle.Engine.Storage;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.LevelStart.Boosters;
using Tundrelle.Game.Screens.LevelStart.Goals;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.LevelStart;

public sealed class BoostScreenTests
{
    private static UserProfile Profile => UserProfile.instance!;

    private static BoosterPanel Panel => StackManager.instance.PeekScreen()!.GetBelow<BoosterPanel>()!;

    private static IEnumerable<int> Chosen => Panel.powerDetails.Where(static entry => entry.isUsed).Select(static entry => (int)entry.power_id);

    [Theory]
    [InlineData(6, 6, 0, new int[0], 0)]
    [InlineData(7, 7, 0, new[] { 7 }, 7)]
    [InlineData(7, 7, 1, new[] { 7 }, 0)]
    [InlineData(3, 7, 0, new int[0], 0)]
    [InlineData(3, 13, 0, new[] { 7, 8 }, 0)]
    public void Boosters_unlock_at_their_level_and_are_taught_before_its_first_attempt(int level, int furthest, int retries, int[] unlocked, int taught)
    {
        var game = MapLoop.OnMap(furthest);
        Profile.UpdateLevelData(Profile.GetLevelData(level, "")! with { LevelRetry = retries }, doSaveXML: true, "");
        game.Choose(level);

        Assert.Equal(unlocked, Booster.All.Where(static booster => booster.IsUnlocked).Select(static booster => booster.Id));
        Assert.Equal((taught, taught > 0), (Panel.ShowBoostHelpNo, Panel.Help!.isHelpShown));
    }

    [Fact]
    public void A_message_lies_over_the_taught_booster()
    {
        var game = MapLoop.OnMap(furthest: 12);
        game.Choose(12);
        Assert.True(Panel.Help!.isHelpShown);

        StackManager.instance.ShowMessage("txt_storage_title", "txt_progress_unsaved");
        game.Press("btn-positive");
        Assert.Equal("BoostScreen", LevelScreen.Top);

        game.Press("btn-power-8");
        Assert.Equal([PowerId.FreezeBlast], Chosen);
    }

    [Fact]
    public void The_taught_booster_stays_chosen_and_is_paid_when_it_reaches_the_board()
    {
        var game = MapLoop.OnMap(furthest: 7);
        game.Choose(7);
        game.Press("btn-power-7");
        game.Press("btn-power-7");
        game.Press("btn-power-8");
        Assert.Equal([PowerId.Rainbow], Chosen);
        Assert.Equal(2, Profile.GetPowerCount(PowerId.Rainbow));

        game.Press("btn-play");
        game.WaitForBoard();
        Assert.Equal((1, 4), (Profile.GetPowerCount(PowerId.Rainbow), LifeController.instance.livesCount));
        Assert.Contains("B", BoardText.Write(LevelScreen.Board));
    }

    [Fact]
    public void A_missing_booster_is_bought_given_back_or_sends_to_the_shop()
    {
        var game = MapLoop.OnMap(furthest: 13);
        Profile.AddPowers(PowerId.Rainbow, -2, PowerSetOperation.PowerUsed);
        Profile.AddPowers(PowerId.FreezeBlast, -2, PowerSetOperation.PowerUsed);
        UserProfile.ResetCurrency(9, doSaveXML: true);
        game.Choose(3);

        game.Press("btn-power-8");
        Assert.Equal((1, 1, 1), (UserProfile.CurrencyBalance, Profile.GetPowerCount(PowerId.FreezeBlast), Chosen.Count()));
        game.Press("btn-power-8");
        Assert.Equal((9, 0, 0), (UserProfile.CurrencyBalance, Profile.GetPowerCount(PowerId.FreezeBlast), Chosen.Count()));
        game.Press("btn-power-7");
        Assert.Equal((9, 0, CoinShop.WindowName), (UserProfile.CurrencyBalance, Profile.GetPowerCount(PowerId.Rainbow), LevelScreen.Top));
    }

    [Fact]
    public void Boosters_wait_for_a_preview_that_comes_late()
    {
        var game = MapLoop.OnMap(furthest: 8);
        FirebaseController.remoteConfig.boostscreen_powers_carryforward = true;
        game.Choose(3);
        game.Press("btn-power-7");
        game.PressBack();
        game.World.Run(1);
        Action<LoadedLevel?> answer = static _ => { };
        LevelScreenEvents.Current.PreviewSource = then =>
        {
            answer = then;
            return true;
        };

        game.Choose(3);
        game.Press("btn-power-7");
        Assert.Empty(Chosen);
        answer(null);
        Assert.Equal([PowerId.Rainbow], Chosen);
        game.Press("btn-power-7");
        Assert.Empty(Chosen);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void A_choice_outlives_the_visit_only_with_the_remote_switch(bool carries, int chosen)
    {
        var game = MapLoop.OnMap(furthest: 8);
        FirebaseController.remoteConfig.boostscreen_powers_carryforward = carries;
        game.Choose(3);
        game.Press("btn-power-7");
        game.PressBack();
        game.World.Run(1);
        game.Choose(3);

        Assert.Equal(chosen, Chosen.Count());
    }

    [Fact]
    public void The_rocket_takes_the_place_of_the_pair_against_a_boss()
    {
        MapLoop.OnMap().Choose(1);
        Assert.Equal([7, 8, 10], Panel.powerDetails.Select(static entry => (int)entry.power_id));
        Panel.Open(isBossLevel: true);
        Assert.Equal([7, 8, 9], Panel.powerDetails.Select(static entry => (int)entry.power_id));
    }

    [Theory]
    [InlineData(2, 0, 1)]
    [InlineData(2, 3, 3)]
    [InlineData(3, 0, 0)]
    public void A_passed_level_shows_at_least_one_star(int level, int stored, int shown)
    {
        var game = MapLoop.OnMap(furthest: 3);
        UserProfile.levelDetails![level - 1] = Profile.GetLevelData(level, "")! with { LevelStar = stored };
        game.Choose(level);

        Assert.Equal(shown, StackManager.instance.PeekScreen()!.FindBelow("Stars-Back")!.Children.Count(static star => star.Find("star-active")!.Active));
    }

    [Theory]
    [InlineData("jam", null, false)]
    [InlineData("fridge", null, false)]
    [InlineData("ice-cake", null, false)]
    [InlineData("mole", Objective.FirstBoss, true)]
    [InlineData("yeti", Objective.SecondBoss, true)]
    [InlineData("small-yeti", Objective.SecondBoss, false)]
    public void The_preview_shows_the_goals_of_the_board_and_leaves_no_trace(string sample, Objective? boss, bool hasHealth)
    {
        var world = new World(new WorldOptions { Content = TestContent.All });
        var level = LevelDocument.Read(File.ReadAllText(ContentRoot.File($"levels/samples/{sample}.xml")), sample);
        world.Preferences.SetInt("EMOpenCloseObj", 3);
        ulong chance = world.Rules.State;

        var preview = GoalPreview.Of(level);

        Assert.Equal((world, chance), (World.Current, world.Rules.State));
        Assert.Equal((boss, hasHealth), (preview.Boss, preview.HasBossHealth));
        Assert.Equal(BoardText.Build(world, level).Goals.Listed, preview.Items.Select(static item => (item.Goal, item.Picture, item.Count)));
    }
}
