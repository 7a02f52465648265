using System.Globalization;

namespace Tundrelle.Play.Games;

/// <summary>A game as a file: level and seed, then each move with the hash of the board after it.</summary>
internal sealed record Recording(string Level, ulong Seed, IReadOnlyList<(PlayerMove Move, ulong Hash)> Moves)
{
    public static Recording Make(LevelChoice level, string name, ulong seed)
    {
        var moves = new List<(PlayerMove, ulong)>();
        var game = new LevelGame(level, seed);
        while (!game.IsOver && SimplePlayer.Choose(game.Board) is { } move && game.Move(move))
            moves.Add((move, game.Hash));
        return new Recording(name, seed, moves);
    }

    /// <summary>Plays the moves again; the first difference as text, or null when the game is the same.</summary>
    public string? Replay(LevelChoice level, bool isSeen = false)
    {
        var game = new LevelGame(level, Seed, isSeen);
        for (int i = 0; i < Moves.Count; i++)
        {
            var (move, hash) = Moves[i];
            if (!game.Move(move))
                return $"move {i + 1}, {move}: the board never settled";
            if (game.Hash != hash)
                return $"move {i + 1}, {move}: the board differs";
        }
        return null;
    }

    public static Recording Read(string path)
    {
        string[] lines = File.ReadAllLines(path);
        return new Recording(lines[0], ulong.Parse(lines[1], CultureInfo.InvariantCulture),
        [
            .. lines[2..].Select(static line => line.Split('\t'))
                .Select(static parts => (PlayerMove.Parse(parts[0]), ulong.Parse(parts[1], NumberStyles.HexNumber, CultureInfo.InvariantCulture))),
        ]);
    }

    public void Write(string path)
        => File.WriteAllLines(path, [Level, Seed.ToString(CultureInfo.InvariantCulture), .. Moves.Select(static m => $"{m.Move}\t{m.Hash:x16}")]);
}
