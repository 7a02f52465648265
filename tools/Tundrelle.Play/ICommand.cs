namespace Tundrelle.Play;

/// <summary>Something that this program does: the first word behind its name.</summary>
internal interface ICommand
{
    string Name { get; }

    /// <summary>One line: the arguments, then what the command is for.</summary>
    string Help { get; }

    /// <summary>Does it and returns the program's exit code.</summary>
    int Run(string[] arguments);
}
