using Tundrelle.Play;
using Tundrelle.Play.Benchmarks;
using Tundrelle.Play.Checks;

ICommand[] commands =
[
    new CheckCommand(),
    new BenchCommand(),
];

if (args.Length > 0 && commands.FirstOrDefault(command => command.Name == args[0]) is { } wanted)
    return wanted.Run(args[1..]);

Console.Error.WriteLine("usage: Tundrelle.Play COMMAND");
foreach (var command in commands)
    Console.Error.WriteLine($"  {command.Name} {command.Help}");
return 2;
