using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Runs;

/// <summary>A season of the theme tournament.</summary>
public sealed class CandyTournamentDetails(Row row) : EventRun(row)
{
    public const int RewardGroups = 5;

    public string Tournament_Id => Row.Text("Tournament_Id");

    public int UserCount => Row.Int("UserCount");

    public int UserLimit => Row.Int("UserLimit");

    /// <summary>Players in a slot. Slot numbers are divided by it, so a season with 0 admits nobody.</summary>
    public int SloatLimit => Row.Int("SloatLimit");

    /// <summary>The rewards of rank 1, 2, 3, 4 to 6 and 7 to 10, joined by ";".</summary>
    public string Rewards => string.Join(';', Enumerable.Range(1, RewardGroups).Select(group => Row.Text($"Reward_{group}")));

    protected override bool MayOverlap => true;

    protected override bool Admits(Entrant player) => SloatLimit > 0 && UserCount < UserLimit && TimeLeft(player) > ClosingTime;
}
