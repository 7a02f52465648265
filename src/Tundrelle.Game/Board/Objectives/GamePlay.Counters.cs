using Tundrelle.Game.Board.Objectives;

namespace Tundrelle.Game.Board;

/// <summary>How candies count towards the orders of the level.</summary>
public sealed partial class GamePlay
{
    private CountBadges Badges => field ??= new(this);

    private CollectionFlight Flight => field ??= new(this);

    /// <summary>Counts what stands on a cell towards the orders of the level, or takes it back.</summary>
    public void UpdateCandyCounter(BlockManager b, bool increase)
    {
        if (b._Candy is { IsPlain: true } candy)
            Counters.Count(candy.Color - 1, increase ? candy.Count + 1 : -candy.Count - 1);
    }

    /// <summary>The HUD counts the colour on a cell as the rules do.</summary>
    public void UpdateNewCandyCounter(BlockManager b)
    {
        if (b._Candy is { IsPlain: true } candy)
            Counters.ShowColor(candy.Color);
    }

    /// <summary>Sends a copy of a collected candy to its goal in the HUD, if an order asks for its colour.</summary>
    public void collectAnim(BlockManager b)
    {
        if (b._Candy is { } candy)
            Flight.Launch(candy);
    }

    /// <summary>Candies of ordered colours beside a match gather it and show "+n".</summary>
    public void AddCountInAdjacents(List<BlockManager> MatchedBlocks, bool isFromSwiped) => Badges.Count(MatchedBlocks, isFromSwiped);

    /// <summary>No candy has gathered anything any more.</summary>
    public void resetCountEntireBoard() => Badges.Reset(static _ => true);
}
