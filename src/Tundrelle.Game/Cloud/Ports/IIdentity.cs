namespace Tundrelle.Game.Cloud.Ports;

/// <summary>Gives the player's id, of the form region:uuid. Asked before the other ports, which act in that player's name.</summary>
public interface IIdentity
{
    /// <param name="storedId">The id of an earlier answer; empty on a new device.</param>
    /// <returns>The stored id; without one a new id, the same at every call.</returns>
    Answer<string> GetId(string storedId);

    /// <summary>Issues the id of a further player on this device.</summary>
    Answer<string> NewId();
}
