using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Tundrelle.Content.Art;

/// <summary>A picture's SVG source and its settings.</summary>
/// <param name="Id">The picture's set and name, such as "candies/Candy_1".</param>
internal sealed record PictureSource(string Id, string Path, byte[] File, PictureSettings Settings)
{
    /// <summary>The cache key: equal keys give equal pixels.</summary>
    public string Key { get; } = MakeKey(File, Settings);

    /// <summary>Pictures that stretch keep their borders, so that their margins count from the edge.</summary>
    public bool IsTrimmed => Settings.Margins == default;

    public Drawing Draw() => SvgPainter.Draw(File, Settings.Scale, IsTrimmed);

    private static string MakeKey(byte[] file, PictureSettings settings)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(file);
        hash.AppendData(MemoryMarshal.AsBytes<float>([SvgPainter.Version, settings.Scale, settings.Margins == default ? 1 : 0]));
        return Convert.ToHexStringLower(hash.GetHashAndReset().AsSpan(0, 16));
    }
}
