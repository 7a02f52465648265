using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Tundrelle.Game.Profile;

/// <summary>
/// The cipher of stored documents and of some file names. Equal texts give equal results, so a file with an enciphered name is found
/// by enciphering its plain name again.
/// </summary>
public static class DataEncryptor
{
    private const int KeyLength = 32;

    private static readonly byte[] s_key = KeyOfThisBuild();

    public static string Encrypt(string toEncrypt)
    {
        using var cipher = NewCipher();
        return Convert.ToBase64String(cipher.EncryptEcb(Encoding.UTF8.GetBytes(toEncrypt), PaddingMode.PKCS7));
    }

    /// <summary>The plain text; a text that is no Base64 was never enciphered and comes back as it is.</summary>
    /// <exception cref="CryptographicException">The text is damaged or belongs to another key.</exception>
    public static string Decrypt(string text)
    {
        if (FromBase64(text) is not { } enciphered)
            return text;
        using var cipher = NewCipher();
        return Encoding.UTF8.GetString(cipher.DecryptEcb(enciphered, PaddingMode.PKCS7));
    }

    /// <summary>The enciphered form of a file or folder name.</summary>
    public static string GetEncryptedString(string toEncrypt) => Encrypt(toEncrypt).Replace('/', '#');

    public static string EncryptBase64(string toEncrypt) => Convert.ToBase64String(Encoding.UTF8.GetBytes(toEncrypt));

    public static string DecryptBase64(string text) => FromBase64(text) is { } bytes ? Encoding.UTF8.GetString(bytes) : text;

    private static byte[]? FromBase64(string text)
    {
        byte[] bytes = new byte[text.Length];
        return Convert.TryFromBase64String(text, bytes, out int length) ? bytes[..length] : null;
    }

    private static Aes NewCipher()
    {
        var cipher = Aes.Create();
        cipher.Key = s_key;
        return cipher;
    }

    private static byte[] KeyOfThisBuild()
    {
        string? digits = typeof(DataEncryptor).Assembly
            .GetCustomAttributes<AssemblyMetadataAttribute>()
            .FirstOrDefault(setting => setting.Key == "DocumentKey")?.Value;
        return digits?.Length == KeyLength
            ? Encoding.UTF8.GetBytes(digits)
            : throw new InvalidOperationException($"The build setting DocumentKey must have {KeyLength} digits.");
    }
}
