using System.Buffers;
using System.Buffers.Text;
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

    public static string Encrypt(string toEncrypt) => Encoding.UTF8.GetString(Encrypt(Encoding.UTF8.GetBytes(toEncrypt)));

    /// <inheritdoc cref="Decrypt(byte[])"/>
    public static string Decrypt(string text) => Encoding.UTF8.GetString(Decrypt(Encoding.UTF8.GetBytes(text)));

    /// <summary>From UTF-8 to enciphered Base64 in UTF-8. Large documents avoid strings this way.</summary>
    public static byte[] Encrypt(ReadOnlySpan<byte> plain)
    {
        using var cipher = NewCipher();
        byte[] text = new byte[Base64.GetMaxEncodedToUtf8Length(cipher.GetCiphertextLengthEcb(plain.Length, PaddingMode.PKCS7))];
        Base64.EncodeToUtf8InPlace(text, cipher.EncryptEcb(plain, text, PaddingMode.PKCS7), out _);
        return text;
    }

    /// <summary>The plain text. A text that is not Base64 was never enciphered and is returned unchanged.</summary>
    /// <exception cref="CryptographicException">The text is damaged or belongs to another key.</exception>
    public static ArraySegment<byte> Decrypt(byte[] text)
    {
        byte[] buffer = new byte[Base64.GetMaxDecodedFromUtf8Length(text.Length)];
        if (Base64.DecodeFromUtf8(text, buffer, out _, out int length) != OperationStatus.Done)
            return text;
        using var cipher = NewCipher();
        return new(buffer, 0, cipher.DecryptEcb(buffer.AsSpan(0, length), buffer, PaddingMode.PKCS7));
    }

    /// <summary>The enciphered form of a file or folder name.</summary>
    public static string GetEncryptedString(string toEncrypt) => Encrypt(toEncrypt).Replace('/', '#');

    public static string EncryptBase64(string toEncrypt) => Convert.ToBase64String(Encoding.UTF8.GetBytes(toEncrypt));

    [Dormant("such texts are only sent to the cloud")]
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
