using Tundrelle.Engine.Outside;

namespace Tundrelle.Desktop.Outside;

/// <summary>Hands an address to the desktop's browser as one argument; no shell reads it.</summary>
internal sealed class SystemBrowser : IBrowser
{
    public bool Open(Uri address) => Sdl.OpenUrl(address.AbsoluteUri);
}
