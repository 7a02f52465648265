namespace Tundrelle.Game.Screens.Consent;

/// <summary>Disguises a cloud identity for display. The rule has no key, so that support can undo it.</summary>
internal static class PlayerCode
{
    private const string Alphabet = "abcdefghijklmnopqrstuvwxyz0123456789";
    private const string StoredSuffix = "PlayerCodeSuffix";
    private const int SuffixLength = 5;
    private const int Shift = 17;

    /// <summary>The part after the region, reversed, and a suffix drawn once for each installation; all shifted along the alphabet.</summary>
    public static string Of(string uid, World world)
    {
        if (uid.Split(':', 2) is not [_, var identity])
            return uid;
        if (!world.Preferences.Has(StoredSuffix))
            world.Preferences.SetString(StoredSuffix, string.Concat(Enumerable.Range(0, SuffixLength).Select(_ => Alphabet[world.Looks.Range(0, Alphabet.Length)])));
        string plain = $"{string.Concat(identity.ToLowerInvariant().Reverse())}-{world.Preferences.GetString(StoredSuffix)}";
        return string.Concat(plain.Select(static letter => Alphabet.IndexOf(letter) is >= 0 and var index ? Alphabet[(index + Shift) % Alphabet.Length] : '-'));
    }
}
