using Tundrelle.Game.Board.Elements.Ghost;
using Tundrelle.Game.Board.Elements.IceBag;
using Tundrelle.Game.Board.Elements.IceCream;
using Tundrelle.Game.Board.Elements.SmallYeti;
using Tundrelle.Game.Board.Elements.Snow;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Board.Elements;

namespace Tundrelle.Game.Tests.Board.Powers;

/// <summary>Hammer and bomb on what no level starts with.</summary>
public sealed class LatePieceTests
{
    /// <summary>Without candies around it no cascade can add a hit.</summary>
    private const string Alone = "# # #\n# 1 #\n# # #";

    public static TheoryData<int> Striking => [PowerId.Hammer, PowerId.Bomb];

    [Theory]
    [MemberData(nameof(Striking))]
    public void Each_use_takes_one_layer_of_snow_and_spares_the_candy_under_it(int power)
    {
        var (board, cell) = Read();
        var candy = cell._Candy;
        board.Snow().FreezeRow(cell);
        int layers = cell.Find<SnowCover>()!.curruntLayer;
        board.Use(power, (1, 1));
        board.Use(power, (1, 1));
        Assert.Equal((layers - 2, candy), (cell.Find<SnowCover>()!.curruntLayer, cell._Candy));
    }

    [Theory]
    [MemberData(nameof(Striking))]
    public void Each_use_takes_one_health_of_a_small_yeti(int power)
    {
        var (board, cell) = Read();
        var yeti = board.Elements.Get<SmallYetiElement>().generateSmallYeti(cell)!;
        board.Use(power, (1, 1));
        board.Use(power, (1, 1));
        Assert.Equal((SmallYetiPiece.FullHealth - 2, cell), (yeti.Health, yeti.Cell));
    }

    [Theory]
    [MemberData(nameof(Striking))]
    public void A_ghost_is_counted_once(int power)
    {
        var (board, cell) = Read();
        var ghosts = board.Elements.Get<GhostElement>();
        ghosts.ShowGhostTournamentParticle = true;
        ghosts.GenerateGhostCandy(cell._Candy!);
        board.Use(power, (1, 1));
        Assert.Equal((1, false), (ghosts.SeasonTournamentCounter, cell._Candy?.Kind == CandyKind.Ghost));
    }

    [Theory]
    [InlineData(PowerId.Hammer, true)]
    [InlineData(PowerId.Bomb, false)]
    public void Only_the_hammer_collects_an_ice_cream(int power, bool collects)
    {
        var board = PowerBoard.Read(Alone, static level => level.Ordering(new LevelOrder(IceCreamElement.Order.OrderKind, 1)));
        board.Elements.Get<IceCreamElement>().GenerateIceCream(board.CellAt(1, 1)!._Candy!, 1);
        board.Use(power, (1, 1));
        Assert.Equal((collects, !collects), (board.Outcome.askedOnce, board.Has<IceCreamPiece>()));
    }

    [Fact]
    public void The_hammer_counts_for_an_ice_bag_until_it_is_full()
    {
        var (board, cell) = Read();
        var bag = board.Elements.Get<IceBagElement>().GenerateColorDiamondCandy(cell._Candy!, 1, [2]);
        int[] left = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            board.Use(PowerId.Hammer, (1, 1));
            return bag.Shown;
        })];
        Assert.Equal([1, 0, 0], left);
    }

    private static (GamePlay, BlockManager) Read()
    {
        var board = YetiBoard.Read([0], jumps: [99], drawing: Alone).WithProfile();
        return (board, board.CellAt(1, 1)!);
    }
}
