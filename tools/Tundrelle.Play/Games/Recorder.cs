using Tundrelle.Engine;
using Tundrelle.Game.Replays;

namespace Tundrelle.Play.Games;

/// <summary>Records and replays games without a window.</summary>
internal static class Recorder
{
    /// <summary>Records a game of the simple player.</summary>
    /// <param name="name">How the recording names its level.</param>
    /// <param name="withPowers">Every second move uses a power, while the stock lasts.</param>
    public static Recording Record(LevelChoice level, string name, ulong seed, bool withPowers = false)
    {
        var moves = new List<RecordedMove>();
        var game = new LevelGame(level, seed, withPowers: withPowers);
        var chance = new Chance(~seed);
        while (!game.IsOver && (NextPower() ?? SimplePlayer.Choose(game.Board)) is { } move && game.Move(move))
            moves.Add(new RecordedMove(move, game.Hash));
        return new Recording(name, seed, moves);

        PlayerMove? NextPower() => withPowers && moves.Count % 2 == 0 ? PowerPlayer.Choose(game.Board, chance) : null;
    }

    /// <returns>The first difference from the recording, or null when the game is the same.</returns>
    public static string? Replay(Recording recording, LevelChoice level, bool isSeen = false)
    {
        var world = new LevelGame(level, recording.Seed, isSeen, recording.UsesPowers).World;
        var replay = new Replay(world, recording);
        for (replay.Advance(); !replay.IsDone; replay.Advance())
            world.Step();
        return replay.Difference;
    }
}
