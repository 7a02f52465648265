namespace Tundrelle.Game.Cloud.Ports;

/// <summary>The three ports of one place where the cloud data lives.</summary>
/// <param name="Name">Tells back ends apart: the device stores one player id for each.</param>
/// <param name="IsRemote">Requests leave the machine: they run on a background thread, and an operator reads what they write.</param>
public sealed record BackEnd(string Name, ITables Tables, IObjects Objects, IIdentity Identity, bool IsRemote)
{
    public static readonly TimeSpan UsualTimeLimit = TimeSpan.FromSeconds(10);

    /// <summary>For one piece of work on a remote back end, however many requests it makes.</summary>
    public TimeSpan TimeLimit { get; init; } = UsualTimeLimit;
}
