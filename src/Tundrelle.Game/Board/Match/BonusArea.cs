namespace Tundrelle.Game.Board.Match;

/// <summary>The areas of a board in which a swapped line of three makes a special.</summary>
internal static class BonusArea
{
    public static bool Holds(GamePlay board, BlockManager cell)
    {
        foreach (var area in board.Rules.positiveAreas)
        {
            if (area.Contains(cell))
                return true;
        }
        return false;
    }

    /// <summary>Draws the special by the level's percentages; where they leave a rest, any of the level's will do.</summary>
    public static SpecialType Draw(GamePlay board)
    {
        var chance = board.World.Rules;
        var rules = board.Rules;
        int drawn = chance.Range(0, 100);
        float sum = 0;
        for (int i = 0; i < rules.posAreaPowersProb.Count; i++)
        {
            sum += rules.posAreaPowersProb[i];
            if (sum > drawn)
                return (SpecialType)rules.posAreaPowersList[i];
        }
        return (SpecialType)(rules.posAreaPowersList.Count == 0 ? chance.Range(1, 5) : chance.Pick(rules.posAreaPowersList));
    }
}
