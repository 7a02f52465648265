using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;

namespace Tundrelle.Desktop.Sound;

/// <summary>
/// The open sound card. When it is lost, because headphones drop out or the system's sound server restarts, the one that the system
/// prefers then is opened in its place, and the music goes on where it was.
/// </summary>
internal sealed unsafe class SoundCard
{
    private const int LookEvery = 1000;
    private const int TryEvery = 5000;
    private const int IsConnected = 0x313;
    private const int EndsSoundsWhenLost = 0x19AB;

    private readonly Timer _timer;

    private SoundCard()
    {
        alDisable(EndsSoundsWhenLost);
        _timer = new Timer(_ => Look(), null, LookEvery, Timeout.Infinite);
    }

    /// <summary>What starts now is heard only when there is a card again.</summary>
    public bool IsLost { get; private set; }

    /// <summary>Null when there is none.</summary>
    public static SoundCard? Open()
    {
        try
        {
            SoundEffect.Initialize();
            return new SoundCard();
        }
        catch (NoAudioHardwareException)
        {
            return null;
        }
    }

    /// <summary>Moves all that plays to the card that the system prefers now; false when there is none.</summary>
    public static bool Reopen()
    {
        nint device = Device;
        fixed (byte* name = "alcReopenDeviceSOFT"u8)
        {
            var reopen = (delegate* unmanaged[Cdecl]<nint, nint, nint, byte>)alcGetProcAddress(device, name);
            return reopen is not null && reopen(device, 0, 0) != 0;
        }
    }

    private static nint Device => alcGetContextsDevice(alcGetCurrentContext());

    private void Look()
    {
        int isConnected = 1; // a library that cannot tell leaves it so
        alcGetIntegerv(Device, IsConnected, 1, &isConnected);
        IsLost = isConnected == 0;
        if (IsLost)
            IsLost = !Reopen();
        _timer.Change(IsLost ? TryEvery : LookEvery, Timeout.Infinite);
    }

    [DllImport("openal")]
    private static extern void alDisable(int capability);

    [DllImport("openal")]
    private static extern nint alcGetCurrentContext();

    [DllImport("openal")]
    private static extern nint alcGetContextsDevice(nint context);

    [DllImport("openal")]
    private static extern void alcGetIntegerv(nint device, int name, int size, int* values);

    [DllImport("openal")]
    private static extern nint alcGetProcAddress(nint device, byte* name);
}
