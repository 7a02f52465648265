namespace Tundrelle.Game.Board;

public sealed partial class GameProcess
{
    /// <summary>The colours in play, in the level's order.</summary>
    public List<int> ColorComb { get; } = [];

    /// <summary>
    /// The hidden colour of pieces that line up with their own kind only. It stays when the colours in play change, so that
    /// pieces that look alike always match.
    /// </summary>
    public int CommonColor => field > 0 ? field : field = ColorComb[0];

    /// <summary>The share of each colour in percent, the first for colour 1.</summary>
    public List<float> ColorCombProb { get; } = [];

    /// <summary>The bag from which new candies draw their colour.</summary>
    public List<int> ProbabilityPool { get; } = [];

    /// <summary>The full bag as it was built; an empty bag is filled from it again.</summary>
    public List<int> ProbabilityPoolBackup { get; } = [];

    /// <summary>Fills the bag for a stretch of moves, each colour in proportion to its share.</summary>
    public void CreateProbabilityPool(BoardProbability currentProbability)
    {
        ProbabilityPool.Clear();
        ProbabilityPoolBackup.Clear();
        float candies = currentProbability.averageCandyPerMove
            * (currentProbability.endMoveIndex - currentProbability.startMoveIndex);
        for (int i = 0; i < currentProbability.candyProbability.Count; i++)
        {
            int count = (int)MathF.Ceiling(currentProbability.candyProbability[i] * candies / 100);
            for (int k = 0; k < count; k++)
                ProbabilityPool.Add(i + 1);
        }
        World.Rules.Shuffle(ProbabilityPool);
        ProbabilityPoolBackup.AddRange(ProbabilityPool);
        World.Rules.Shuffle(ProbabilityPoolBackup);
    }

    /// <summary>Draws one colour and removes it from the bag.</summary>
    public int GetRandomCandyNo()
    {
        if (ProbabilityPool.Count == 0)
        {
            if (ProbabilityPoolBackup.Count == 0)
                return ColorComb.Count > 0 ? World.Rules.Pick(ColorComb) : 1;
            ProbabilityPool.AddRange(ProbabilityPoolBackup);
            World.Rules.Shuffle(ProbabilityPool);
        }
        // The order in the bag does not matter, so the last entry fills the gap.
        int at = World.Rules.Range(0, ProbabilityPool.Count);
        int color = ProbabilityPool[at];
        ProbabilityPool[at] = ProbabilityPool[^1];
        ProbabilityPool.RemoveAt(ProbabilityPool.Count - 1);
        return color;
    }
}
