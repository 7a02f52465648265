using Tundrelle.Game.Replays;

namespace Tundrelle.Play.Games;

/// <summary>Records and replays games without a window.</summary>
internal static class Recorder
{
    /// <summary>Records a game of the simple player.</summary>
    /// <param name="name">How the recording names its level.</param>
    public static Recording Record(LevelChoice level, string name, ulong seed)
    {
        var moves = new List<RecordedMove>();
        var game = new LevelGame(level, seed);
        while (!game.IsOver && SimplePlayer.Choose(game.Board) is { } move && game.Move(move))
            moves.Add(new RecordedMove(move, game.Hash));
        return new Recording(name, seed, moves);
    }

    /// <returns>The first difference from the recording, or null when the game is the same.</returns>
    public static string? Replay(Recording recording, LevelChoice level, bool isSeen = false)
    {
        var world = new LevelGame(level, recording.Seed, isSeen).World;
        var replay = new Replay(world, recording);
        for (replay.Advance(); !replay.IsDone; replay.Advance())
            world.Step();
        return replay.Difference;
    }
}
