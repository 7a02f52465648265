namespace Tundrelle.Content.Sounds;

/// <summary>A group of sounds with one meaning, told apart by timbre; all of them are equally loud.</summary>
/// <param name="Loudness">In decibels, as <see cref="Loudness"/> measures it.</param>
sealed record Family(string Name, float Loudness)
{
    static readonly Family[] s_all =
    [
        new("marimba", -19), // matches, counters, buttons
        new("celesta", -18), // specials made, stars, rewards
        new("crunch", -22), // cookies, walnuts, ice
        new("cream", -22), // snow, jam, clouds, landing
        new("whoosh", -22), // stripes, flights, popups
        new("thump", -19), // wrapped blasts, big bombs
        new("voice", -20), // the girl, the mole, the yeti
        new("music", -28),
    ];

    /// <summary>How far a single sound may stand out from its family.</summary>
    public const float Freedom = 1.5f;

    public static Family Parse(string name) => s_all.FirstOrDefault(family => family.Name == name)
        ?? throw new FormatException($"'{name}' is no family; there are {string.Join(", ", s_all.Select(family => family.Name))}");
}
