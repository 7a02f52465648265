using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Ads.House.Downloads;

/// <summary>How a cache stores its files in the data folder.</summary>
public enum CacheForm
{
    Plain,

    /// <summary>Last byte first.</summary>
    Reversed,

    /// <summary>For lists. One that cannot be deciphered counts as missing.</summary>
    Enciphered,
}

public enum Download
{
    /// <summary>No file came; a later attempt may succeed.</summary>
    Failed,

    /// <summary>The file is in the cache.</summary>
    Present,

    /// <summary>The name is unsafe, or the cache does not accept the content. Nothing was stored.</summary>
    Unusable,
}

/// <summary>
/// The local copy of one folder of the operator's storage. Names come from downloaded lists: an unsafe one is neither requested,
/// stored nor read. While <see cref="HouseAdSettings.UsesSamples"/> it reads the shipped "HouseAds/FOLDER" and stores nothing.
/// </summary>
/// <param name="remoteFolder">The folder in the storage.</param>
/// <param name="folder">The folder in the data folder.</param>
public sealed partial class DownloadCache(string remoteFolder, string folder, CacheForm form = CacheForm.Plain)
{
    private const string SampleFolder = "HouseAds";
    private const string SampleIcons = "Icons";

    private readonly Dictionary<string, Picture?> _pictures = [];

    /// <summary>Tests a download before it is stored; see <see cref="AdPicture.IsUsable"/>.</summary>
    public Func<byte[], bool> Accepts { get; init; } = static _ => true;

    /// <summary>Where the remote folder is, unless a web folder serves it.</summary>
    public Bucket Bucket { get; init; } = Bucket.HouseAds;

    private static IStore Store => World.Current.Store;

    private static ResourceLibrary Shipped => World.Current.Content.Files;

    /// <summary>Whether it names a file directly inside a folder, on every system.</summary>
    public static bool IsSafeName(string? name) => name is not null && PlainName().IsMatch(name) && !name.Contains("..") && !DeviceName().IsMatch(name);

    public bool Has(string name) => IsSafeName(name) && (HouseAdSettings.UsesSamples ? Shipped.Has(SampleOf(name)) : Store.Exists(PathOf(name)));

    /// <summary>The file as it was downloaded; null when it is missing or cannot be read.</summary>
    public byte[]? Read(string name)
    {
        if (!IsSafeName(name))
            return null;
        try
        {
            return HouseAdSettings.UsesSamples ? Shipped.Read(SampleOf(name)) : Store.Read(PathOf(name)) is { } stored ? Unpack(stored) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or CryptographicException)
        {
            return null;
        }
    }

    public string? ReadText(string name) => Read(name) is { } bytes ? Encoding.UTF8.GetString(bytes).TrimStart('\uFEFF') : null;

    /// <summary>Null for a missing or broken picture. A name gives the same object each time, so that it has one texture.</summary>
    public Picture? LoadPicture(string name)
        => _pictures.GetValueOrDefault(name) ?? (_pictures[name] = Read(name) is { } file ? AdPicture.Read(file, name) : null);

    /// <summary>Downloads a file in place of the cached one, which stays if that fails. Answers once, in a later step.</summary>
    public void Fetch(string name, Action<Download> then)
    {
        if (!IsSafeName(name) || HouseAdSettings.UsesSamples)
            World.Current.Web.Refuse(_ => then(Has(name) ? Download.Present : Download.Unusable));
        else
            AdStorage.Get(Bucket, remoteFolder, name, file => then(file is null ? Download.Failed : Keep(name, file)));
    }

    public void Delete(string name)
    {
        if (IsSafeName(name) && !HouseAdSettings.UsesSamples)
            Store.Delete(PathOf(name));
        _pictures.Remove(name);
    }

    private Download Keep(string name, byte[] file)
    {
        if (!Accepts(file))
            return Download.Unusable;
        DownloadedFiles.Write(PathOf(name), form switch
        {
            CacheForm.Reversed => [.. Enumerable.Reverse(file)],
            CacheForm.Enciphered => DataEncryptor.Encrypt(file),
            _ => file,
        });
        _pictures.Remove(name);
        return Download.Present;
    }

    private byte[]? Unpack(byte[] stored) => form switch
    {
        CacheForm.Reversed => [.. Enumerable.Reverse(stored)],
        // The cipher hands back unchanged what is not Base64.
        CacheForm.Enciphered => DataEncryptor.Decrypt(stored) is var plain && plain.Array != stored ? [.. plain] : null,
        _ => stored,
    };

    private string PathOf(string name) => $"{folder}/{name}";

    /// <summary>The shipped file for a name. A title's icon, which several folders have, ships once.</summary>
    private string SampleOf(string name)
    {
        string file = Path.GetFileNameWithoutExtension(name), own = $"{SampleFolder}/{remoteFolder}/{file}";
        return Shipped.Has(own) ? own : $"{SampleIcons}/{file.Replace("_icon", "")}";
    }

    [GeneratedRegex("""^(?![ .])[^\p{C}<>:"/\\|?*]{1,64}(?<![ .])\z""")]
    private static partial Regex PlainName();

    [GeneratedRegex(@"^(con|prn|aux|nul|com\d|lpt\d) *(\.|\z)", RegexOptions.IgnoreCase)]
    private static partial Regex DeviceName();
}
