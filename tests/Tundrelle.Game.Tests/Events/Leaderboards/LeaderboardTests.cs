using System.Numerics;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui.Scrolling;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Events.Leaderboards;

public class LeaderboardTests
{
    private readonly World _world = new(new WorldOptions { Content = ShippedContent.All });
    private readonly Leaderboard _board;

    public LeaderboardTests() => _board = Spawn<Leaderboard>("Parts/Leaderboards/List");

    private bool ShowsConfetti => _board.Get<RankClimb>()!.confetti!.Active;

    [Fact]
    public void Equal_scores_share_a_rank_and_the_next_ranks_by_position()
    {
        int[] scores = [40, 50, 10, 50];
        Assert.Equal([(50, 1), (50, 1), (40, 3), (10, 4)], Ranks.Sort(scores, static score => score));
        Assert.Equal([3, 1, 4, 1], scores.Select(score => Ranks.Of(score, scores)));
    }

    [Theory]
    [InlineData(1, "medal_1", "box_Gold")]
    [InlineData(4, "medal_4", "box_Purple")]
    [InlineData(10, "medal_4", "box_Blue")]
    [InlineData(11, null, null)]
    public void A_rank_decides_medal_and_gift(int rank, string? medal, string? gift)
    {
        _board.Show([new(rank, "Bo", 5, IsOwn: true)]);
        var row = _board.ownRow!;
        Assert.Equal(medal, row.medal!.picture!.IsRunning ? row.medal.picture.PictureName.Split('/')[^1] : null);
        Assert.Equal(gift, row.gift!.IsRunning ? row.gift.PictureName.Split('/')[^1] : null);
        Assert.Equal($"{rank}", Assert.Single(row.medal.Object.GetAllBelow<Label>()).Text);
    }

    [Theory]
    [InlineData("<size=90>Big\nand far too long for a row", "<size=90>Big and fa…")]
    [InlineData("4e5f-ef01234567ab", "4e5f-ef01234567ab")]
    public void A_name_is_one_short_line_of_plain_text(string name, string shown)
    {
        _board.Show([new(1, name, 5, IsOwn: true)]);
        Assert.Equal(Label.Literal(shown), _board.ownRow!.nameText!.Text);
    }

    [Fact]
    public void A_name_with_an_endless_letter_ends_before_it()
    {
        _board.Show([new(1, "Ada" + new string('\u1100', 100_000), 5, IsOwn: true)]);
        Assert.Equal("Ada…", _board.ownRow!.nameText!.Text);
        _board.Show([new(1, new string('\u1100', 100_000), 5, IsOwn: true)]);
        Assert.Equal("…", _board.ownRow!.nameText!.Text);
    }

    [Fact]
    public void The_own_row_is_pinned_only_while_its_place_is_below_the_view()
    {
        _board.Show(Rows(30, own: 20));
        Assert.True(_board.IsPinned);
        _board.list!.Reveal(19);
        Assert.False(_board.IsPinned);
        _board.Get<ScrollView>()!.NormalizedPosition = Vector2.One;
        Assert.True(_board.IsPinned);
        _board.Show(Rows(30, own: 2));
        Assert.False(_board.IsPinned);
    }

    [Theory]
    [InlineData(6, 3, 0.9, true)]
    [InlineData(20, 9, 2.2, false)]
    [InlineData(2, 12, 2.0, false)]
    [InlineData(1, 2, 0.3, false)]
    [InlineData(99, 1, 3.8, true)]
    public void The_own_row_moves_from_its_old_rank_to_its_place(int oldRank, int rank, double seconds, bool cheers)
    {
        _board.Show(Rows(20, own: rank));
        var climb = _board.ClimbFrom(oldRank);
        _world.Run(1.9);
        Assert.Equal(oldRank, _board.ownRow!.Shown!.Rank);
        Assert.True(_board.Rows[Math.Min(oldRank, 20) - 1].IsOwn);
        Assert.False(_board.Get<ScrollView>()!.Enabled);

        _world.Run(seconds);
        Assert.True(climb.IsAlive);
        _world.Run(0.8);
        Assert.True(climb.IsDone);
        Assert.Equal(Rows(20, own: rank), _board.Rows);
        Assert.Equal((cheers, false, true), (ShowsConfetti, _board.IsPinned, _board.Get<ScrollView>()!.Enabled));
    }

    [Fact]
    public void New_rows_end_a_climb()
    {
        _board.Show(Rows(20, own: 1));
        _board.ClimbFrom(20);
        _world.Run(2.5);
        _board.Show(Rows(3, own: 2));
        _world.Run(6);
        Assert.Equal(Rows(3, own: 2), _board.Rows);
        Assert.Equal((false, true), (ShowsConfetti, _board.Get<ScrollView>()!.Enabled));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(12)]
    public void The_icons_of_a_prize_stay_inside_their_row(int count)
    {
        var row = Spawn<PrizeRow>("Parts/Leaderboards/PrizeRow");
        row.Show(Enumerable.Repeat(new RewardDetails(GameRewardType.Coin, 5), count));
        Assert.Equal(count, row.Icons.Select(static icon => icon.Object.LocalPosition).Distinct().Count());
        Assert.All(row.Icons, icon => Assert.True(row.Object.Rect!.Contains(
            Vector2.Abs(icon.Object.LocalPosition.AsVector2()) + icon.Object.Rect!.Max * icon.Object.LocalScale.X)));
    }

    private static Standing[] Rows(int count, int own) => [.. Enumerable.Range(1, count).Select(rank => new Standing(rank, $"P{rank}", 100 - rank, rank == own))];

    private T Spawn<T>(string template) where T : class
    {
        _world.Step();
        return _world.Spawn(template, GameUIController.instance.UICanvas).Get<T>()!;
    }
}
