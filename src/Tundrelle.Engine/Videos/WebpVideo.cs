using System.Buffers.Binary;
using Tundrelle.Engine.Pictures;

namespace Tundrelle.Engine.Videos;

/// <summary>An animated WebP file and the frame to show. Only the container is read here; the renderer decodes the frames.</summary>
public sealed class WebpVideo
{
    private const int RiffHeader = 12;
    private const int ChunkHeader = 8;

    /// <summary>A frame chunk begins with position, size and duration, three bytes each, and a byte of flags.</summary>
    private const int FrameHeader = 16;

    /// <summary>The time in seconds at which each frame ends.</summary>
    private readonly double[] _ends;

    private WebpVideo(byte[] file, int width, int height, double[] ends) => (File, Width, Height, _ends) = (file, width, height, ends);

    public byte[] File { get; }

    public int Width { get; }

    public int Height { get; }

    public double Length => _ends[^1];

    public int FrameIndex { get; private set; }

    /// <summary>Null unless the bytes are a complete WebP file of an acceptable size with two frames or more.</summary>
    public static WebpVideo? Read(byte[] file)
    {
        if (file.Length < RiffHeader || !file.AsSpan().StartsWith("RIFF"u8) || !file.AsSpan(8).StartsWith("WEBP"u8)
            || BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(4)) > file.Length - ChunkHeader)
        {
            return null;
        }
        var (width, height, milliseconds) = (0, 0, 0L);
        var ends = new List<double>();
        for (ReadOnlySpan<byte> rest = file.AsSpan(RiffHeader); rest.Length >= ChunkHeader;)
        {
            uint size = BinaryPrimitives.ReadUInt32LittleEndian(rest[4..]);
            if (size > rest.Length - ChunkHeader)
                return null;
            var data = rest.Slice(ChunkHeader, (int)size);
            if (rest.StartsWith("VP8X"u8) && size >= 10)
                (width, height) = (ReadUInt24(data[4..]) + 1, ReadUInt24(data[7..]) + 1);
            else if (rest.StartsWith("ANMF"u8) && size > FrameHeader)
                ends.Add((milliseconds += ReadUInt24(data[12..])) / 1000.0);
            // Chunks are padded to an even size.
            rest = rest[Math.Min(rest.Length, ChunkHeader + data.Length + data.Length % 2)..];
        }
        return ends.Count > 1 && milliseconds > 0 && Math.Max(width, height) is > 0 and <= EncodedPicture.LongestSide
            ? new WebpVideo(file, width, height, [.. ends])
            : null;
    }

    internal void Seek(double seconds)
    {
        int index = 0;
        while (index < _ends.Length - 1 && _ends[index] <= seconds)
            index++;
        FrameIndex = index;
    }

    private static int ReadUInt24(ReadOnlySpan<byte> bytes) => bytes[0] | bytes[1] << 8 | bytes[2] << 16;
}
