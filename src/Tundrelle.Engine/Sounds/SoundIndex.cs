using System.Globalization;

namespace Tundrelle.Engine.Sounds;

/// <summary>All sounds that ship with the game, by name. It never changes while a program runs.</summary>
public sealed class SoundIndex
{
    private readonly Dictionary<string, SoundClip> _clips;

    public SoundIndex(params IEnumerable<SoundClip> clips)
    {
        _clips = clips.ToDictionary(clip => clip.Name, StringComparer.OrdinalIgnoreCase);
        foreach (var clip in _clips.Values)
            clip.Higher = HigherThan(clip.Name).ToList();
    }

    public static SoundIndex Empty { get; } = new();

    public IReadOnlyCollection<SoundClip> All => _clips.Values;

    /// <summary>Reads the index that lies beside the built sounds; without it the game has none.</summary>
    public static SoundIndex Load(string file) => File.Exists(file)
        ? new SoundIndex(File.ReadLines(file).Select(row => ReadRow(row.Split('\t'), Path.GetDirectoryName(file)!)))
        : Empty;

    /// <summary>
    /// Finds a clip by the name of the field that holds it. "Holder.field" is tried first, for classes that need different
    /// sounds under the same field name.
    /// </summary>
    public SoundClip? Find(string name, string? holder = null) =>
        (holder is null ? null : _clips.GetValueOrDefault($"{holder}.{name}")) ?? _clips.GetValueOrDefault(name);

    private IEnumerable<SoundClip> HigherThan(string name)
    {
        for (int step = 1; _clips.TryGetValue($"{name}+{step}", out var higher); step++)
            yield return higher;
    }

    private static SoundClip ReadRow(string[] row, string folder) => new(row[0])
    {
        IsMusic = row[1] is "music" or "jingle",
        IsResult = row[1] is "result" or "jingle",
        Seconds = Number(row[2]),
        Sections = [.. row[4].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Number)],
        BeatSeconds = Number(row[5]),
        LoudSeconds = Number(row[6]),
        Files = [.. Enumerable.Range(0, int.Parse(row[3], CultureInfo.InvariantCulture)).Select(variant => Path.Combine(folder, $"{row[0]}.{variant}.opus"))],
    };

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
