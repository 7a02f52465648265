using System.Security.Cryptography;

namespace Tundrelle.Game.Services.Settings;

/// <summary>Makes keys that cannot be guessed. They do not follow a world's seed, so no rule may depend on one.</summary>
[Dormant("no key is made on the device")]
public static class KeyGenerator
{
    private const string Alphabet = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890@#&$!";

    public static string GetUniqueKey(int maxSize) => RandomNumberGenerator.GetString(Alphabet, maxSize);
}
