using System.Globalization;
using Tundrelle.Engine;
using Tundrelle.Game.Replays;

namespace Tundrelle.Desktop.Window;

/// <summary>Replays a recorded game in the window and prints the game time of each move, for use with --screenshot-at.</summary>
internal sealed class WindowReplay
{
    private const double PauseSeconds = 1;

    private readonly World _world;
    private readonly Replay _replay;

    public WindowReplay(World world, Recording recording)
    {
        _world = world;
        _replay = new Replay(world, recording, PauseSeconds);
        _replay.Moved += (number, move) => Print($"move {number}: {move}");
        _replay.Settled += number => Print($"move {number}: settled");
    }

    public bool HasFailed => _replay.Difference is not null;

    /// <summary>To be called after each step of the world.</summary>
    public void Advance()
    {
        if (_replay.IsDone)
            return;
        _replay.Advance();
        if (_replay.Difference is { } difference)
            _world.Log.Error(difference);
    }

    private void Print(string text) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{_world.Time:0.00}\t{text}"));
}
