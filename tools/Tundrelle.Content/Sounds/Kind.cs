namespace Tundrelle.Content.Sounds;

/// <summary>What a sound is for; this bounds its length and its peaks.</summary>
/// <param name="Shortest">In seconds, as is <paramref name="Longest"/>.</param>
/// <param name="Peak">In decibels below full scale.</param>
internal sealed record Kind(string Name, float Shortest, float Longest, float Peak)
{
    public static readonly Kind Music = new("music", 2, 260, -12);

    private static readonly Kind[] s_all =
    [
        new("interface", 0.06f, 0.15f, -8),
        new("board", 0.1f, 0.4f, -9),
        new("special", 0.1f, 1.2f, -9),
        new("largest", 0.4f, 1.2f, -7),
        new("result", 0.3f, 4, -9),
        new("jingle", 0.3f, 4, -9), // a result that the player switches off with the music
        Music,
    ];

    public static Kind Parse(string name) => s_all.FirstOrDefault(kind => kind.Name == name)
        ?? throw new FormatException($"'{name}' is no kind; there are {string.Join(", ", s_all.Select(kind => kind.Name))}");
}
