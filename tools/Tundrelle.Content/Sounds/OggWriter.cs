using System.Buffers.Binary;

namespace Tundrelle.Content.Sounds;

/// <summary>Writes Opus packets as an Ogg file (RFC 3533 and 7845), which every music player can open.</summary>
internal sealed class OggWriter
{
    private const int MostSegments = 255;
    private const byte FirstPage = 2;
    private const byte LastPage = 4;
    private const uint Polynomial = 0x04c11db7;

    private readonly MemoryStream _file = new();
    private readonly List<byte> _segments = [];
    private readonly MemoryStream _body = new();
    private readonly long _end;
    private long _position;
    private int _pages;

    /// <param name="skipped">Samples at the start that are not heard.</param>
    /// <param name="end">Where the sound ends, counted with the skipped samples.</param>
    public OggWriter(int channels, int skipped, long end)
    {
        _end = end;
        byte[] head = [.. "OpusHead"u8, 1, (byte)channels, 0, 0, 0, 0, 0, 0, 0, 0, 0];
        BinaryPrimitives.WriteUInt16LittleEndian(head.AsSpan(10), (ushort)skipped);
        BinaryPrimitives.WriteInt32LittleEndian(head.AsSpan(12), Synth.Mix.Rate);
        Put(head);
        WritePage(0, FirstPage);
        Put([.. "OpusTags"u8, 0, 0, 0, 0, 0, 0, 0, 0]);
        WritePage(0, 0);
    }

    public void Add(ReadOnlySpan<byte> packet, int samples)
    {
        if (_segments.Count + packet.Length / 255 + 1 > MostSegments)
            WritePage(_position, 0);
        Put(packet);
        _position += samples;
    }

    public byte[] Finish()
    {
        WritePage(_end, LastPage);
        return _file.ToArray();
    }

    /// <summary>A packet is cut into segments of 255 bytes; a shorter one ends it.</summary>
    private void Put(ReadOnlySpan<byte> packet)
    {
        _segments.AddRange(Enumerable.Repeat((byte)255, packet.Length / 255));
        _segments.Add((byte)(packet.Length % 255));
        _body.Write(packet);
    }

    private void WritePage(long position, byte kind)
    {
        byte[] page = [.. "OggS"u8, 0, kind, .. new byte[20], (byte)_segments.Count, .. _segments, .. _body.ToArray()];
        BinaryPrimitives.WriteInt64LittleEndian(page.AsSpan(6), position);
        BinaryPrimitives.WriteInt32LittleEndian(page.AsSpan(18), _pages++);
        BinaryPrimitives.WriteUInt32LittleEndian(page.AsSpan(22), Sum(page));
        _file.Write(page);
        _segments.Clear();
        _body.SetLength(0);
    }

    private static uint Sum(byte[] page)
    {
        uint sum = 0;
        foreach (byte value in page)
        {
            sum ^= (uint)value << 24;
            for (int bit = 0; bit < 8; bit++)
                sum = sum << 1 ^ (sum >> 31) * Polynomial;
        }
        return sum;
    }
}
