using Tundrelle.Engine.Outside;

namespace Tundrelle.Desktop.Outside;

/// <summary>The desktop's clipboard. It works once the window is open, on the window's thread.</summary>
internal sealed class SystemClipboard : IClipboard
{
    public string Text
    {
        get => Sdl.GetClipboardText();
        set => Sdl.SetClipboardText(value);
    }
}
