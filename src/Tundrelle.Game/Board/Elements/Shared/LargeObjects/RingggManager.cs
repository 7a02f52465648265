using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Shared.LargeObjects;

/// <summary>One ice cake or big bomb: its parts, each of which collects a number of candies of one colour.</summary>
public sealed class RingggManager(Footprint footprint, IReadOnlyList<RingPiece> parts) : LargeObject(footprint)
{
    private readonly int[] _counts = [.. parts.Select(static part => part.Count)];

    /// <summary>The colours and the counts that it began with.</summary>
    public IReadOnlyList<RingPiece> Parts { get; } = parts;

    /// <summary>What each part still needs.</summary>
    public IReadOnlyList<int> Counts => _counts;

    public bool IsBig => Footprint.Rows > 2 && Footprint.Columns > 2;

    public override bool IsReady => !_counts.AsSpan().ContainsAnyInRange(1, int.MaxValue);

    public override long State => _counts.Aggregate(0L, static (state, count) => state * 31 + count);

    public int notCompletedBalloons() => _counts.Count(static count => count > 0);

    /// <summary>How many candies of a colour it still needs.</summary>
    public int colorCountInRing(int colorId)
    {
        int sum = 0;
        for (int i = 0; i < _counts.Length; i++)
            sum += Parts[i].Color == colorId ? _counts[i] : 0;
        return sum;
    }

    /// <summary>Takes one off the open part of a colour that began with the highest count.</summary>
    /// <returns>That part, or -1.</returns>
    public int updateColorCountInRing(int colorId)
    {
        int chosen = -1;
        for (int i = 0; i < _counts.Length; i++)
        {
            if (Parts[i].Color == colorId && _counts[i] > 0 && (chosen < 0 || Parts[i].Count > Parts[chosen].Count))
                chosen = i;
        }
        return CountDown(chosen);
    }

    /// <summary>Counts down the first open part, whatever its colour.</summary>
    public int updateColorCountInRing() => CountDown(Array.FindIndex(_counts, static count => count > 0));

    private int CountDown(int part)
    {
        if (part >= 0)
            _counts[part]--;
        return part;
    }
}
