using System.Globalization;

namespace Tundrelle.Play.Games;

/// <summary>The arguments of a command, written as "--name value".</summary>
internal sealed class Options
{
    private readonly Dictionary<string, string> _values = [];

    public Options(string[] arguments)
    {
        for (int i = 0; i < arguments.Length; i += 2)
        {
            if (!arguments[i].StartsWith("--", StringComparison.Ordinal) || i + 1 == arguments.Length)
                throw new UsageException($"'{arguments[i]}' is no option with a value.");
            _values[arguments[i][2..]] = arguments[i + 1];
        }
    }

    public string? Text(string name) => _values.GetValueOrDefault(name);

    public int Number(string name, int otherwise)
    {
        if (!_values.TryGetValue(name, out string? text))
            return otherwise;
        return int.TryParse(text, CultureInfo.InvariantCulture, out int value) && value >= 0
            ? value : throw new UsageException($"--{name} takes a whole number, not '{text}'.");
    }
}

/// <summary>The command was called in a way that it does not understand.</summary>
internal sealed class UsageException(string message) : Exception(message);
