using System.Numerics;
using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Text;

namespace Tundrelle.Engine;

/// <summary>What a world is given when it begins.</summary>
public sealed record WorldOptions
{
    /// <summary>The seed of both random generators.</summary>
    public ulong Seed { get; init; } = 1;

    /// <summary>Runs without a window: decoration is disabled.</summary>
    public bool Headless { get; init; } = true;

    /// <summary>For headless games that nobody touches or watches: candies arrive at once, which saves much of the time.</summary>
    public bool RulesOnly { get; init; }

    /// <summary>Waits for a worker's answer in the step in which it is due, so a busy machine changes nothing and a seed repeats a game.</summary>
    public bool WaitsForWorkers { get; init; }

    /// <summary>The window in pixels at the start.</summary>
    public Vector2 WindowSize { get; init; } = new(720, 1280);

    /// <summary>The device's UTC clock. Without it the world derives the date from its steps, so that runs are repeatable.</summary>
    public Func<DateTime>? Clock { get; init; }

    /// <summary>The language of the device as systems write it: "en", "pt-BR", "zh-Hant-TW".</summary>
    public string Language { get; init; } = "en";

    /// <summary>The locale whose country the device is set to; the same as <see cref="Language"/> unless given.</summary>
    public string Region { get => field ?? Language; init; }

    /// <summary>Where the player's files go; a store in memory when none is given.</summary>
    public IStore? Store { get; init; }

    /// <summary>Where sounds are heard; without one the game is silent.</summary>
    public ISoundOutput? SoundOutput { get; init; }

    /// <summary>Opens web addresses; without one nothing is opened.</summary>
    public IBrowser? Browser { get; init; }

    /// <summary>The system's clipboard; without one the world keeps its own.</summary>
    public IClipboard? Clipboard { get; init; }

    /// <summary>Sends HTTP requests; without one every request fails.</summary>
    public IHttp? Http { get; init; }

    public GameContent Content { get; init; } = GameContent.Empty;

    /// <summary>Measures texts; the default gives every letter the same width.</summary>
    public ITextMeasure TextMeasure { get; init; } = FixedWidthMeasure.Instance;
}
