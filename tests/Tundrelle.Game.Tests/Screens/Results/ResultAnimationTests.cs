using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Screens.Results.Animations;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Results;

public sealed class ResultAnimationTests
{
    private readonly World _world = new(new WorldOptions { Content = TestContent.All, Headless = false });

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_won_stars_land_in_turn_and_their_pulse_ends_with_the_last(int won)
    {
        LevelComplete.levData = new LevelData { LevelStar = won };
        var stars = StackManager.instance.SpawnUIScreen("LevelComplete")!.FindBelow("stars")!;
        var machine = stars.Get<StateMachine>()!;

        _world.Run(1);
        Assert.Equal((Math.Min(won, 2), 0), (Count("star_levelComplete"), Count("star-active")));
        Assert.True(_world.RunUntil(() => machine.Current?.Tag == $"star{won}", 4));
        _world.Run(0.4);
        Assert.Equal((won, won, false), (Count("star_levelComplete"), Count("star-active"), machine.Enabled));

        int Count(string part) => stars.Children.Count(slot => slot.Find(part)!.Active);
    }

    [Theory]
    [InlineData(0, "0")]
    [InlineData(1_234_567, "1,234,567")]
    public void The_count_ends_on_the_score(int score, string text)
    {
        var count = StackManager.instance.SpawnUIScreen("StarScorePanel")!.GetBelow<s_ScoreAnimation>()!;
        count.Score = score;
        count.DoAnimation();
        _world.Run(2);
        Assert.Equal((text, 1), (count.Get<Label>()!.Text, count.Object.LocalScale.X));
    }

    [Fact]
    public void Hiding_the_flying_stars_puts_them_back()
    {
        var stars = StackManager.instance.SpawnUIScreen("StarScorePanel")!.GetBelow<s_StarAnimation>()!;
        stars.Start(stars.StartStarAnimation(3));
        _world.Run(1);
        Assert.Equal(["star1", "img-star-2"], Shown());

        stars.Object.Active = false;
        stars.Object.Active = true;
        _world.Run(2);
        Assert.Empty(Shown());
        Assert.Equal(-0.8f, stars.Object.Find("img-star-2")!.LocalPosition.Y, 0.001f);

        IEnumerable<string> Shown() => stars.Object.Children.Where(static star => star.Active && star.Name.Contains("star")).Select(static star => star.Name);
    }

    [Theory]
    [InlineData("Star_Animation1", 1, 0)]
    [InlineData("Star_Animation_Root2", 0, 1)]
    public void A_star_starts_the_next(string name, int second, int third)
    {
        var star = new SceneObject(_world, name);
        star.Add<StarAnimmation>();
        var machine = star.Add<StateMachine>();
        machine.Controller = _world.Spawn("Parts/Hud/Objective").GetBelow<StateMachine>()!.Controller;
        Assert.Equal((second, third), (machine.Number("Star2"), machine.Number("Star3")));
    }
}
