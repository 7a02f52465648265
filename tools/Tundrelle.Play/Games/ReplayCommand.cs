using Tundrelle.Game.Replays;

namespace Tundrelle.Play.Games;

/// <summary>Plays recorded games again and names the first difference of each.</summary>
internal sealed class ReplayCommand : ICommand
{
    public string Name => "replay";

    public string Help => "FILE...   plays recorded games again and fails where a board differs";

    public int Run(string[] arguments)
    {
        int differing = 0;
        foreach (string file in arguments)
        {
            var recording = Recording.Read(file);
            string? difference = Recorder.Replay(recording, LevelChoice.Of(recording, file));
            Console.WriteLine($"{file}: {difference ?? $"{recording.Moves.Count} moves, the same"}");
            differing += difference is null ? 0 : 1;
        }
        return differing == 0 ? 0 : 1;
    }
}
