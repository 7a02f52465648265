using Tundrelle.Game.Level.Documents;
using Tundrelle.Play;
using Tundrelle.Play.Benchmarks;
using Tundrelle.Play.Checks;
using Tundrelle.Play.Games;
using Tundrelle.Play.Soak;

ICommand[] commands =
[
    new CheckCommand(),
    new BenchCommand(),
    new PlayCommand(),
    new JudgeCommand(),
    new ShowCommand(),
    new RecordCommand(),
    new ReplayCommand(),
    new SoakCommand(),
];

if (args.Length > 0 && commands.FirstOrDefault(command => command.Name == args[0]) is { } wanted)
{
    try
    {
        return wanted.Run(args[1..]);
    }
    catch (Exception error) when (error is UsageException or LevelDocumentException or IOException or FormatException)
    {
        Console.Error.WriteLine($"{error.Message}\nusage: Tundrelle.Play {wanted.Name} {wanted.Help}");
        return 2;
    }
}

Console.Error.WriteLine("usage: Tundrelle.Play COMMAND");
foreach (var command in commands)
    Console.Error.WriteLine($"  {command.Name} {command.Help}");
return 2;
