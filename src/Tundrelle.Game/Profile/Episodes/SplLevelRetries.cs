using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Profile;

/// <summary>After how many failures the levels of a range are loaded from their special file.</summary>
public sealed record SplLevelRetries(int min, int max, int retries)
{
    /// <summary>Reads a list such as "1-200=1;201-600=2". A missing or bad number reads as in "1-500=2".</summary>
    internal static IReadOnlyList<SplLevelRetries> ReadList(string text)
        => Array.ConvertAll(text.Split(';', StringSplitOptions.RemoveEmptyEntries), static item =>
        {
            string[] sides = item.Split('=');
            string[] range = sides[0].Split('-');
            return new SplLevelRetries(NumberAt(range, 0, 1), NumberAt(range, 1, 500), NumberAt(sides, 1, 2));
        });

    private static int NumberAt(string[] parts, int index, int otherwise) => ExtentionMenthods.TryParseInt(parts.ElementAtOrDefault(index), otherwise);
}
