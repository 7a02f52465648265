using Concentus;
using Concentus.Enums;
using Tundrelle.Content.Sounds.Synth;

namespace Tundrelle.Content.Sounds;

/// <summary>
/// Packs a sound as an Opus file, mono when both channels are equal. A loop's lead-in repeats its end. To play on, decode
/// its packets again from the one after the lead-in: the codec then joins them as smoothly as any two others.
/// </summary>
internal static class OpusPacker
{
    /// <summary>The length of a loop must be a multiple of this, the shortest packet.</summary>
    public const int ShortestPacket = Mix.Rate / 400;

    private const int LongestPacket = 8 * ShortestPacket;

    /// <summary>Enough for a decoder to forget that it has just started.</summary>
    private const int LeadIn = 10 * LongestPacket;

    private const int MonoBitRate = 50_000;
    private const int StereoBitRate = 96_000;

    /// <summary>Most of the sounds' size is music, which is soft. Cut off above 12 kHz, it sounds as good as it did at 64,000.</summary>
    private const int MusicBitRate = 56_000;

    public static byte[] Pack(Mix mix, bool loops, bool isMusic = false)
    {
        int channels = mix.Left.SequenceEqual(mix.Right) ? 1 : 2;
        var encoder = OpusCodecFactory.CreateEncoder(Mix.Rate, channels, OpusApplication.OPUS_APPLICATION_RESTRICTED_LOWDELAY);
        encoder.Bitrate = isMusic ? MusicBitRate : channels == 1 ? MonoBitRate : StereoBitRate;
        if (isMusic)
            encoder.MaxBandwidth = OpusBandwidth.OPUS_BANDWIDTH_SUPERWIDEBAND;
        encoder.UseVBR = true;
        encoder.Complexity = 10;

        // A loop is rotated by the codec's delay, so that its packets begin where it does. Any other sound begins with that delay, 2.5 ms:
        // the codec blurs a sharp attack backwards, and without the delay the blur would begin with a click.
        int skipped = loops ? LeadIn : 0;
        int end = loops ? mix.Length : mix.Length + encoder.Lookahead;
        var file = new OggWriter(channels, skipped, skipped + end);
        float[] values = new float[LongestPacket * channels];
        byte[] packet = new byte[1500];
        int start = loops ? -LeadIn : 0;
        while (start < end)
        {
            int length = loops && start >= 0 ? PacketAt(end - start) : LongestPacket;
            for (int i = 0; i < length; i++)
            {
                int place = loops ? Wrap(start + i + encoder.Lookahead, mix.Length) : start + i;
                values[i * channels] = place < mix.Length ? mix.Left[place] : 0;
                if (channels == 2)
                    values[i * 2 + 1] = place < mix.Length ? mix.Right[place] : 0;
            }
            int size = encoder.Encode(values.AsSpan(0, length * channels), length, packet, packet.Length);
            file.Add(packet.AsSpan(0, size), length);
            start += length;
        }
        return file.Finish();
    }

    /// <summary>The longest packet that the rest can begin with; packets last 20, 10, 5 or 2.5 ms.</summary>
    private static int PacketAt(int rest)
    {
        int length = LongestPacket;
        while (length > rest)
            length /= 2;
        return length;
    }

    private static int Wrap(int place, int length) => (place % length + length) % length;
}
