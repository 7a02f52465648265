using System.Runtime.InteropServices;
using Concentus;

namespace Tundrelle.Desktop.Sound;

/// <summary>Unpacks a sound from its start, as 16-bit samples. After its end it goes on with the first packet that is heard.</summary>
internal sealed class OpusReader
{
    private const int LongestPacket = OpusFile.Rate / 50;

    /// <summary>A tenth of a second.</summary>
    private const int FadingPackets = 5;

    private readonly OpusFile _file;
    private readonly int _channels;
    private readonly IOpusDecoder _decoder;
    private readonly short[] _samples;
    private readonly int _firstHeard;
    private int _next;

    /// <summary>The unread rest of the last packet.</summary>
    private Memory<short> _rest;

    /// <param name="channels">A sound with one channel can be read as two.</param>
    public OpusReader(OpusFile file, int channels)
    {
        _file = file;
        _channels = channels;
        _decoder = OpusCodecFactory.CreateDecoder(OpusFile.Rate, channels);
        _samples = new short[LongestPacket * channels];
        int skipped = file.Skipped;
        while (skipped > 0)
        {
            Unpack();
            int dropped = Math.Min(skipped, _rest.Length / channels);
            _rest = _rest[(dropped * channels)..];
            skipped -= dropped;
        }
        _firstHeard = _next;
    }

    /// <summary>Enters a loop in its middle: its sound fades in within the tenth of a second before that place.</summary>
    /// <param name="from">In samples.</param>
    public static OpusReader Enter(OpusFile file, int channels, int from)
    {
        var reader = new OpusReader(file, channels);
        int heard = file.Packets.Count - reader._firstHeard;
        // Any other place needs as many packets of run-up as the loop's start.
        reader._next = (from / LongestPacket + heard - FadingPackets) % heard;
        for (int i = 0; i < reader._firstHeard; i++)
            reader.Unpack();
        reader._rest = default;
        short[] fade = MemoryMarshal.Cast<byte, short>(reader.Read(FadingPackets * LongestPacket)).ToArray();
        for (int i = 0; i < fade.Length; i++)
            fade[i] = (short)(fade[i] * i / fade.Length);
        // The loop's last packets may be shorter, so the fade may end within one.
        reader._rest = (short[])[.. fade, .. reader._rest.Span];
        return reader;
    }

    public byte[] Read(int length)
    {
        byte[] bytes = new byte[length * _channels * sizeof(short)];
        var samples = MemoryMarshal.Cast<byte, short>(bytes.AsSpan());
        while (samples.Length > 0)
        {
            if (_rest.IsEmpty)
                Unpack();
            int count = Math.Min(samples.Length, _rest.Length);
            _rest.Span[..count].CopyTo(samples);
            _rest = _rest[count..];
            samples = samples[count..];
        }
        return bytes;
    }

    private void Unpack()
    {
        if (_next == _file.Packets.Count)
            _next = _firstHeard;
        int length = _decoder.Decode(_file.Packets[_next++].Span, _samples, LongestPacket, decode_fec: false);
        _rest = _samples.AsMemory(0, length * _channels);
    }
}
