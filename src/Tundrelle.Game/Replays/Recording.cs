using System.Globalization;

namespace Tundrelle.Game.Replays;

/// <summary>A move and the state hash after it. A move that was written by hand has no hash.</summary>
public readonly record struct RecordedMove(PlayerMove Move, ulong? Hash)
{
    /// <exception cref="FormatException" />
    public static RecordedMove Parse(string line) => line.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries) switch
    {
        [var move] => new(PlayerMove.Parse(move), null),
        [var move, var hash] when ulong.TryParse(hash, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out ulong value) => new(PlayerMove.Parse(move), value),
        _ => throw new FormatException($"'{line}' is not a move with an optional hash."),
    };

    public override string ToString() => Hash is { } hash ? $"{Move}\t{hash:x16}" : $"{Move}";
}

/// <summary>A .game file: the level on the first line, the seed on the second, then one move a line.</summary>
/// <param name="Level">The number of a shipped level, or the path of a level document relative to the file.</param>
public sealed record Recording(string Level, ulong Seed, IReadOnlyList<RecordedMove> Moves)
{
    /// <summary>Null when the level is a document of its own.</summary>
    public int? LevelNumber => int.TryParse(Level, CultureInfo.InvariantCulture, out int number) ? number : null;

    public bool UsesPowers => Moves.Any(static move => move.Move.Power != 0);

    /// <summary>The level document of a recording that was read from that file; null for a shipped level.</summary>
    public string? LevelFile(string file) => LevelNumber is null ? Path.Combine(Path.GetDirectoryName(file) ?? "", Level) : null;

    /// <exception cref="FormatException" />
    /// <exception cref="IOException" />
    public static Recording Read(string file)
    {
        string[] lines = [.. File.ReadLines(file).Select(static line => line.Trim()).Where(static line => line.Length > 0)];
        if (lines.Length < 2 || !ulong.TryParse(lines[1], CultureInfo.InvariantCulture, out ulong seed))
            throw new FormatException($"{file} does not begin with a level and a seed.");
        return new Recording(lines[0], seed, [.. lines[2..].Select(RecordedMove.Parse)]);
    }

    public void Write(string file)
        => File.WriteAllLines(file, [Level, Seed.ToString(CultureInfo.InvariantCulture), .. Moves.Select(static move => move.ToString())]);
}
