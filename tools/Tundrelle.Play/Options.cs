using System.Globalization;

namespace Tundrelle.Play;

/// <summary>The arguments of a command: options written as "--name value", and for some commands other words.</summary>
internal sealed class Options
{
    private readonly Dictionary<string, string> _values = [];
    private readonly List<string> _words = [];

    public Options(string[] arguments, bool takesWords = false)
    {
        for (int i = 0; i < arguments.Length; i++)
        {
            bool isOption = arguments[i].StartsWith("--", StringComparison.Ordinal);
            if (isOption && i + 1 < arguments.Length)
                _values[arguments[i][2..]] = arguments[++i];
            else if (takesWords && !isOption)
                _words.Add(arguments[i]);
            else
                throw new UsageException($"'{arguments[i]}' is no option with a value.");
        }
    }

    public IReadOnlyList<string> Words => _words;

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
