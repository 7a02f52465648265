using System.Globalization;
using System.Text.RegularExpressions;

namespace Tundrelle.Levels.Parts;

/// <summary>
/// A whole number for each cell, written with measures, places, + - * / %, comparisons, and &amp; | ! for and, or and not.
/// A condition is 1 or 0.
/// </summary>
internal sealed partial class Formula
{
    /// <summary>From the loosest to the tightest.</summary>
    private static readonly string[][] s_operators = [["|"], ["&"], ["=", "!=", "<", "<=", ">", ">="], ["+", "-"], ["*", "/", "%"]];

    private readonly SourceLine _source;
    private readonly List<string> _words;
    private int _next;

    private Formula(string text, SourceLine source) => (_source, _words) = (source, [.. Word().Matches(text).Select(static match => match.Value)]);

    /// <param name="text">The formula.</param>
    /// <param name="source">The line that is blamed for a fault.</param>
    /// <returns>The formula as a function of the values of its names.</returns>
    /// <exception cref="SourceException" />
    public static Func<Func<string, int>, int> Read(string text, SourceLine source)
    {
        var formula = new Formula(text, source);
        var value = formula.Binary(0);
        return formula._next == formula._words.Count ? value : throw source.Fault($"'{formula._words[formula._next]}' is out of place in '{text}'");
    }

    private Func<Func<string, int>, int> Binary(int level)
    {
        if (level == s_operators.Length)
            return Single();
        var left = Binary(level + 1);
        while (_next < _words.Count && s_operators[level].Contains(_words[_next]))
        {
            var (first, sign, second) = (left, _words[_next++], Binary(level + 1));
            left = names => Apply(first(names), sign, second(names));
        }
        return left;
    }

    private Func<Func<string, int>, int> Single()
    {
        string word = _next < _words.Count ? _words[_next++] : throw _source.Fault("the formula ends too soon");
        switch (word)
        {
            case "!":
                var denied = Single();
                return names => denied(names) == 0 ? 1 : 0;
            case "(":
                var inner = Binary(0);
                return _next < _words.Count && _words[_next++] == ")" ? inner : throw _source.Fault("a bracket is not closed");
            default:
                if (int.TryParse(word, CultureInfo.InvariantCulture, out int number))
                    return _ => number;
                return char.IsLetter(word[0]) ? names => names(word) : throw _source.Fault($"'{word}' is no value");
        }
    }

    private static int Apply(int left, string sign, int right) => sign switch
    {
        "+" => left + right,
        "-" => left - right,
        "*" => left * right,
        "/" => right == 0 ? 0 : left / right,
        "%" => right == 0 ? 0 : (left % right + right) % right,
        "&" => left != 0 && right != 0 ? 1 : 0,
        "|" => left != 0 || right != 0 ? 1 : 0,
        "=" => left == right ? 1 : 0,
        "!=" => left != right ? 1 : 0,
        "<" => left < right ? 1 : 0,
        "<=" => left <= right ? 1 : 0,
        ">" => left > right ? 1 : 0,
        _ => left >= right ? 1 : 0,
    };

    [GeneratedRegex(@"[A-Za-z]+|[0-9]+|[<>!]=|\S")]
    private static partial Regex Word();
}
