using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Runs;

/// <summary>A run of the gift event.</summary>
public sealed class EpisodeLevelEventDetails(Row row) : EventRun(row)
{
    public int Id => Row.Int("Id");

    /// <summary>How many levels ahead each of the three boxes lies, as "least_most".</summary>
    public string Level_CapLimit_1 => Row.Text("Level_CapLimit_1");

    public string Level_CapLimit_2 => Row.Text("Level_CapLimit_2");

    public string Level_CapLimit_3 => Row.Text("Level_CapLimit_3");

    /// <summary>The rewards of the three boxes, joined by ";".</summary>
    public string Rewards => Row.Text("Rewards");

    protected override bool Admits(Entrant player) => !Excludes(player) && HasTimeToJoin(player);
}
