using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Objectives;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board;

/// <summary>How candies count towards the goals of the level.</summary>
public sealed partial class GamePlay
{
    public LevelGoals Goals => field ??= new(this);

    public Flights Flights => field ??= new(this);

    private CountBadges Badges => field ??= new(this);

    /// <summary>Counts what stands on a cell towards the orders, or takes it back, and feeds it to the collectors of its colour.</summary>
    public void UpdateCandyCounter(BlockManager b, bool increase)
    {
        if (b._Candy is not { } candy)
            return;
        candy.Piece?.OnCounted(b, increase);
        if (candy.Units is not { } units)
            return;
        Counters.Count(candy.Color - 1, increase ? units : -units);
        Elements.Do(Sequence.Feeding, new Meal(b, candy, units));
    }

    /// <summary>The HUD counts the colour on a cell as the rules do.</summary>
    public void UpdateNewCandyCounter(BlockManager b)
    {
        if (b._Candy is { IsPlain: true } candy)
            Counters.ShowColor(candy.Color);
    }

    /// <summary>Sends a copy of a collected candy to its order in the HUD, or else to the element that attracts its colour.</summary>
    public void collectAnim(BlockManager b)
    {
        if (b._Candy is not { } candy)
            return;
        if (Goals.IsOpen(LevelGoal.Order(candy.Color - 1)))
            Flights.Collect(candy);
        else
            Elements.Attracting(candy.Color)?.Catch(b, candy);
    }

    /// <summary>Candies of wanted colours beside a match gather it and show "+n".</summary>
    public void AddCountInAdjacents(List<BlockManager> MatchedBlocks, bool isFromSwiped) => Badges.Count(MatchedBlocks, isFromSwiped);

    /// <summary>Raises the count badge of the candy on a cell; a full one goes.</summary>
    /// <param name="currentList">The cells that the caller is about to queue for removal, if it has such a list.</param>
    public void updateCandyCount(BlockManager block, int value, List<BlockManager>? currentList = null) => Badges.Raise(block, value, currentList);

    /// <summary>Clears all count badges.</summary>
    public void resetCountEntireBoard() => Badges.Reset(static _ => true);
}
