using Microsoft.Xna.Framework.Audio;

namespace Tundrelle.Desktop.Sound;

/// <summary>
/// Music that repeats without a gap and is unpacked while it plays. About three seconds are queued, so that it outlasts a frame in
/// which the game is busy.
/// </summary>
internal sealed class MusicStream
{
    private const int FirstLength = OpusFile.Rate / 4;
    private const int BufferLength = OpusFile.Rate;
    private const int QueuedBuffers = 3;

    /// <summary>MonoGame asks for buffers only after it has played one.</summary>
    private static readonly byte[] s_silence = new byte[OpusFile.Rate / 200 * 2 * sizeof(short)];

    private readonly DynamicSoundEffectInstance _instance = new(OpusFile.Rate, AudioChannels.Stereo);
    private readonly string _file;
    private readonly int _from;
    private Action? _begins;
    private Task<byte[][]> _next;
    private OpusReader? _reader;

    private MusicStream(string file, float from, Action begins)
    {
        _file = file;
        _begins = begins;
        _from = (int)(from * OpusFile.Rate);
        _next = Unpack(QueuedBuffers, FirstLength);
        _instance.BufferNeeded += (_, _) => Feed();
        Feed();
    }

    /// <summary>Returns at once; the music begins when its start is unpacked.</summary>
    /// <param name="from">Where in the piece, in seconds.</param>
    /// <param name="begins">Called at that moment.</param>
    public static SoundEffectInstance Open(string file, float from, Action begins) => new MusicStream(file, from, begins)._instance;

    private void Feed()
    {
        if (_next.IsCompletedSuccessfully)
        {
            Array.ForEach(_next.Result, _instance.SubmitBuffer);
            _begins?.Invoke();
            _begins = null;
            _next = Unpack(Math.Max(1, QueuedBuffers - _instance.PendingBufferCount), BufferLength);
        }
        else if (_instance.PendingBufferCount == 0)
        {
            _instance.SubmitBuffer(s_silence);
        }
    }

    /// <summary>Has a thread of its own, because the pool's threads may all be busy preparing a screen.</summary>
    private Task<byte[][]> Unpack(int buffers, int length) => Task.Factory.StartNew(() =>
    {
        _reader ??= OpusReader.Enter(OpusFile.Read(_file), 2, _from);
        return Enumerable.Range(0, buffers).Select(_ => _reader.Read(length)).ToArray();
    }, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
}
