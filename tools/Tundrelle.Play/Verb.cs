using System.CommandLine;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Play;

/// <summary>A command of this program. It adds its options in its constructor and is listed in <see cref="Verbs"/>.</summary>
internal abstract class Verb : Command
{
    protected Verb(string name, string description) : base(name, description) => SetAction(RunGuarded);

    /// <returns>The program's exit code.</returns>
    protected abstract int Run(ParseResult arguments);

    /// <summary>An option that takes a whole number, no smaller than <paramref name="least"/>.</summary>
    protected static Option<int> Number(string name, string description, int usual, int least = 1)
    {
        var option = new Option<int>(name) { Description = description, DefaultValueFactory = _ => usual };
        option.Validators.Add(result =>
        {
            if (result.Tokens is [var token] && int.TryParse(token.Value, out int value) && value < least)
                result.AddError($"{name} must be at least {least}.");
        });
        return option;
    }

    protected static Option<int> Jobs(int usual = 1) => Number("--jobs", "How many threads work at once", usual);

    protected static Option<int> Seed() => Number("--seed", "The seed of the first game", 1, least: 0);

    private int RunGuarded(ParseResult arguments)
    {
        try
        {
            return Run(arguments);
        }
        catch (Exception error) when (error is UsageException or LevelDocumentException or IOException or UnauthorizedAccessException or FormatException)
        {
            arguments.InvocationConfiguration.Error.WriteLine(error.Message);
            return 1;
        }
    }
}

/// <summary>The arguments can be parsed, but do not fit together or name something that does not exist.</summary>
internal sealed class UsageException(string message) : Exception(message);
