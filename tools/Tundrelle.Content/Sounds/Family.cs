namespace Tundrelle.Content.Sounds;

/// <summary>A group of sounds with one meaning, told apart by timbre; all of them are equally loud.</summary>
/// <param name="Loudness">In decibels, as <see cref="Loudness"/> measures it.</param>
/// <param name="IsClear">Most of its energy must be in the range of small loudspeakers.</param>
internal sealed record Family(string Name, float Loudness, bool IsClear = true)
{
    private static readonly Family[] s_all =
    [
        new("marimba", -19.5f), // matches, counters, buttons
        new("celesta", -20), // specials made, stars, rewards
        new("crunch", -26), // cookies, walnuts, ice
        new("cream", -25), // snow, jam, clouds, landing
        new("whoosh", -24), // stripes, flights, popups
        new("thump", -17, false), // wrapped blasts, big bombs
        new("voice", -23), // the girl, the mole, the yeti
        new("music", -28, false),
    ];

    /// <summary>How far a sound's loudness may differ from its family's.</summary>
    public const float Freedom = 1.5f;

    public static Family Parse(string name) => s_all.FirstOrDefault(family => family.Name == name)
        ?? throw new FormatException($"'{name}' is no family; there are {string.Join(", ", s_all.Select(family => family.Name))}");
}
