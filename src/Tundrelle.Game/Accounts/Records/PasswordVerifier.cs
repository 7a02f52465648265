using System.Globalization;
using System.Security.Cryptography;

namespace Tundrelle.Game.Accounts.Records;

/// <summary>What is stored in place of a password: "pbkdf2-sha256$ROUNDS$SALT$HASH", in Base64. Too slow for the world's thread.</summary>
public static class PasswordVerifier
{
    private const string Scheme = "pbkdf2-sha256";
    private const int Rounds = 600_000;

    /// <summary>Any client can write a record, so it must not be able to ask for endless work.</summary>
    private const int MostRounds = 10 * Rounds;
    private const int SaltBytes = 16, HashBytes = 32;

    public static string Of(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return FormattableString.Invariant($"{Scheme}${Rounds}${Convert.ToBase64String(salt)}${Convert.ToBase64String(Hash(password, salt, Rounds))}");
    }

    /// <summary>False for every password when the text is not a verifier.</summary>
    public static bool Accepts(string verifier, string password)
        => verifier.Split('$') is [Scheme, var count, var saltText, var hashText]
            && int.TryParse(count, CultureInfo.InvariantCulture, out int rounds) && rounds is >= Rounds and <= MostRounds
            && Bytes(saltText, SaltBytes) is { } salt && Bytes(hashText, HashBytes) is { } hash
            && CryptographicOperations.FixedTimeEquals(hash, Hash(password, salt, rounds));

    private static byte[] Hash(string password, byte[] salt, int rounds) => Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA256, HashBytes);

    private static byte[]? Bytes(string text, int length)
    {
        byte[] bytes = new byte[length];
        return Convert.TryFromBase64String(text, bytes, out int written) && written == length ? bytes : null;
    }
}
