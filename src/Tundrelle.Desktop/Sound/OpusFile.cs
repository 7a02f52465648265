using System.Buffers.Binary;

namespace Tundrelle.Desktop.Sound;

/// <summary>The packets of a sound that the content builder packed. They are trusted: the file ships with the game.</summary>
/// <param name="Skipped">Samples to decode and drop before the sound begins.</param>
/// <param name="Length">In samples of each channel.</param>
internal sealed record OpusFile(int Skipped, int Length, IReadOnlyList<ReadOnlyMemory<byte>> Packets)
{
    public const int Rate = 48000;

    private const int HeaderSize = 27;
    private const int FullSegment = 255;

    public static OpusFile Read(string path)
    {
        byte[] file = File.ReadAllBytes(path);
        var packets = new List<ReadOnlyMemory<byte>>();
        long end = 0;
        for (int page = 0; page < file.Length;)
        {
            end = BinaryPrimitives.ReadInt64LittleEndian(file.AsSpan(page + 6));
            int segments = file[page + HeaderSize - 1];
            int start = page + HeaderSize + segments;
            int next = start;
            foreach (byte size in file.AsSpan(page + HeaderSize, segments))
            {
                next += size;
                if (size == FullSegment)
                    continue;
                packets.Add(file.AsMemory(start, next - start));
                start = next;
            }
            page = next;
        }
        var head = packets[0].Span;
        int skipped = BinaryPrimitives.ReadUInt16LittleEndian(head[10..]);
        return new OpusFile(skipped, (int)end - skipped, packets[2..]);
    }
}
