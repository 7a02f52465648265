namespace Tundrelle.Content.Sounds;

/// <summary>What the builder needs to make one clip.</summary>
internal sealed record Recipe
{
    public required string Name { get; init; }

    public required Family Family { get; init; }

    public required Kind Kind { get; init; }

    /// <summary>Where it is described, for reports.</summary>
    public required SourceLine Source { get; init; }

    /// <summary>All source text that the sound depends on; used as its cache key.</summary>
    public required string Text { get; init; }

    /// <summary>What the sound plays; its variants use these in turn.</summary>
    public IReadOnlyList<IReadOnlyList<Part>> Takes { get; init; } = [];

    /// <summary>The score of a piece of music.</summary>
    public Score? Score { get; init; }

    /// <summary>Steps up the scale from what is written.</summary>
    public int Climb { get; init; }

    public int Variants { get; init; } = 1;

    /// <summary>Louder or softer than its family.</summary>
    public float Level { get; init; }

    /// <summary>The length of a seamless loop; 0 for a sound that does not loop.</summary>
    public float LoopSeconds { get; init; }

    public bool Loops => LoopSeconds > 0;

    public Echo? Echo { get; init; }

    public Room? Room { get; init; }
}

/// <summary>Echo: repeats of the whole sound, each quieter by the same step.</summary>
internal sealed record Echo(float Seconds, float Decibels, int Count);

/// <summary>Reverb: its level and its decay time.</summary>
internal sealed record Room(float Decibels, float Seconds);
