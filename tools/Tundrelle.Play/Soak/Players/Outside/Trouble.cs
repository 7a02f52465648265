using Tundrelle.Engine;

namespace Tundrelle.Play.Soak.Players.Outside;

/// <summary>The parts of the outside that can fail.</summary>
internal enum Port { Cloud, Web, Adverts, Store, Friends, Accounts, Disk }

/// <summary>Decides which requests to the outside fail. Each port is well, unsure or down until the next change.</summary>
internal sealed class Trouble(Chance chance)
{
    private static readonly Port[] s_ports = Enum.GetValues<Port>();

    /// <summary>How many of a hundred requests fail, for each port.</summary>
    private readonly int[] _percent = new int[s_ports.Length];

    public bool Hits(Port port) => _percent[(int)port] > 0 && chance.Range(0, 100) < _percent[(int)port];

    public bool IsDown(Port port) => _percent[(int)port] == 100;

    /// <summary>Changes how one port fares; half of the time it is well afterwards.</summary>
    /// <returns>What changed, for the report.</returns>
    public string Change()
    {
        var port = chance.Pick(s_ports);
        int percent = _percent[(int)port] = chance.Pick([0, 0, 30, 100]);
        return $"{port} fails {percent} %";
    }
}
