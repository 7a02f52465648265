namespace Tundrelle.Engine.Outside;

/// <summary>The port that shows an address to the player. The game uses it through <see cref="World.Web"/>, which checks the address.</summary>
public interface IBrowser
{
    /// <returns>Whether the system took the address.</returns>
    bool Open(Uri address);
}
