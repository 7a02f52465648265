using System.CommandLine;
using Tundrelle.Game.Replays;

namespace Tundrelle.Play.Games;

/// <summary>Plays recorded games again and names the first difference of each.</summary>
internal sealed class ReplayCommand : Verb
{
    private readonly Argument<string[]> _files = new("files") { Description = "Recorded games", Arity = ArgumentArity.OneOrMore };

    public ReplayCommand() : base("replay", "Replays recorded games and fails where a board differs") => Add(_files);

    protected override int Run(ParseResult arguments)
    {
        int differing = 0;
        foreach (string file in arguments.GetRequiredValue(_files))
        {
            var recording = Recording.Read(file);
            string? difference = Recorder.Replay(recording, LevelChoice.Of(recording, file));
            Console.WriteLine($"{file}: {difference ?? $"{recording.Moves.Count} moves, the same"}");
            differing += difference is null ? 0 : 1;
        }
        return differing == 0 ? 0 : 1;
    }
}
