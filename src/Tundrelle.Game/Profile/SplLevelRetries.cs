namespace Tundrelle.Game.Profile;

/// <summary>After how many failures the levels of a range are played in their special variant.</summary>
public sealed record SplLevelRetries(int min, int max, int retries)
{
    /// <summary>Reads a list such as "1-200=1;201-600=2".</summary>
    internal static IReadOnlyList<SplLevelRetries> ReadList(string text)
        => Array.ConvertAll(text.Split(';', StringSplitOptions.RemoveEmptyEntries), static item =>
        {
            string[] parts = item.Split('-', '=');
            return new SplLevelRetries(NumberAt(parts, 0), NumberAt(parts, 1), NumberAt(parts, 2));
        });

    private static int NumberAt(string[] parts, int index) => index < parts.Length && int.TryParse(parts[index], out int number) ? number : 0;
}
