using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>The figures of a level record that only ever rise, on the device and on the server.</summary>
internal readonly record struct LevelResult(int Score, int Stars, int RemainingMoves, int Retries)
{
    private const int MostStars = 3;

    public static LevelResult Of(LevelData level) => new(level.LevelScore, level.LevelStar, level.RemainingMoves, level.LevelRetry);

    public static LevelResult Of(Row row)
        => new LevelResult(row.Int("LevelScore"), Math.Min(row.Int("LevelStar"), MostStars), row.Int("RemainingMoves"), row.Int("LevelRetry")).Best(default);

    public LevelResult Best(LevelResult other)
        => new(Math.Max(Score, other.Score), Math.Max(Stars, other.Stars), Math.Max(RemainingMoves, other.RemainingMoves), Math.Max(Retries, other.Retries));

    public LevelData PutInto(LevelData level) => level with { LevelScore = Score, LevelStar = Stars, RemainingMoves = RemainingMoves, LevelRetry = Retries };

    /// <summary>Holds for a row in which writing this result lowers nothing.</summary>
    public Condition LowersNothing()
        => NotAbove("LevelScore", Score) & NotAbove("LevelStar", Stars) & NotAbove("RemainingMoves", RemainingMoves) & NotAbove("LevelRetry", Retries);

    /// <summary>Holds when a number is missing or at most that high.</summary>
    public static Condition NotAbove(string attribute, int value)
        => new Condition.Missing(attribute) | new Condition.Compare(attribute, Relation.AtMost, value);
}
