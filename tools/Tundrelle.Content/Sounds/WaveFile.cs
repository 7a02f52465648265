using System.Buffers.Binary;
using Tundrelle.Content.Sounds.Synth;

namespace Tundrelle.Content.Sounds;

/// <summary>Packs a sound as a wav file with 16-bit samples; mono when both channels are equal.</summary>
internal static class WaveFile
{
    private const int HeaderSize = 44;
    private const int BytesPerValue = 2;

    public static byte[] Pack(Mix mix)
    {
        int channels = mix.Left.SequenceEqual(mix.Right) ? 1 : 2;
        byte[] file = new byte[HeaderSize + mix.Length * channels * BytesPerValue];
        WriteHeader(file, channels);
        var values = file.AsSpan(HeaderSize);
        for (int i = 0; i < mix.Length; i++)
        {
            Write(values, i * channels, mix.Left[i]);
            if (channels == 2)
                Write(values, i * channels + 1, mix.Right[i]);
        }
        return file;
    }

    private static void Write(Span<byte> values, int place, float value)
        => BinaryPrimitives.WriteInt16LittleEndian(values[(place * BytesPerValue)..], (short)MathF.Round(Math.Clamp(value, -1, 1) * short.MaxValue));

    private static void WriteHeader(Span<byte> file, int channels)
    {
        "RIFF"u8.CopyTo(file);
        BinaryPrimitives.WriteInt32LittleEndian(file[4..], file.Length - 8);
        "WAVEfmt "u8.CopyTo(file[8..]);
        BinaryPrimitives.WriteInt32LittleEndian(file[16..], 16);
        BinaryPrimitives.WriteInt16LittleEndian(file[20..], 1);
        BinaryPrimitives.WriteInt16LittleEndian(file[22..], (short)channels);
        BinaryPrimitives.WriteInt32LittleEndian(file[24..], Mix.Rate);
        BinaryPrimitives.WriteInt32LittleEndian(file[28..], Mix.Rate * channels * BytesPerValue);
        BinaryPrimitives.WriteInt16LittleEndian(file[32..], (short)(channels * BytesPerValue));
        BinaryPrimitives.WriteInt16LittleEndian(file[34..], 8 * BytesPerValue);
        "data"u8.CopyTo(file[36..]);
        BinaryPrimitives.WriteInt32LittleEndian(file[40..], file.Length - HeaderSize);
    }
}
