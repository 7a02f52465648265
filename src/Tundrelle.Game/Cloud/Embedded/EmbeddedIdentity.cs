using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Embedded;

/// <summary>Draws the id of a new player on the device.</summary>
public sealed class EmbeddedIdentity(Chance chance) : IIdentity
{
    private string? _drawn;

    public Answer<string> GetId(string storedId) => storedId.Length > 0 ? storedId : _drawn ??= NewId().Value;

    public Answer<string> NewId() => $"local:{new Guid([.. Enumerable.Range(0, 16).Select(_ => (byte)chance.Range(0, 256))])}";
}
