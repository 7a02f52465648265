namespace Tundrelle.Content.Sounds;

/// <summary>What the builder needs to make one clip.</summary>
internal sealed record Recipe
{
    public required string Name { get; init; }

    public required Family Family { get; init; }

    public required Kind Kind { get; init; }

    /// <summary>Where it is described, for reports.</summary>
    public required SourceLine Source { get; init; }

    /// <summary>All text that the sound depends on: as long as it stays the same, so does the sound.</summary>
    public required string Text { get; init; }

    public IReadOnlyList<Part> Parts { get; init; } = [];

    /// <summary>The score of a piece of music.</summary>
    public Score? Score { get; init; }

    /// <summary>Steps up the scale from what is written.</summary>
    public int Climb { get; init; }

    public int Variants { get; init; } = 1;

    /// <summary>Louder or softer than its family.</summary>
    public float Level { get; init; }

    /// <summary>The sound goes round without a seam after this time; 0 when it ends by itself.</summary>
    public float LoopSeconds { get; init; }

    public bool Loops => LoopSeconds > 0;

    public Echo? Echo { get; init; }

    public Room? Room { get; init; }
}

/// <summary>Repeats of the whole sound, each softer by the same step.</summary>
internal sealed record Echo(float Seconds, float Decibels, int Count);

/// <summary>A small room around the sound: how loud it answers and for how long.</summary>
internal sealed record Room(float Decibels, float Seconds);
