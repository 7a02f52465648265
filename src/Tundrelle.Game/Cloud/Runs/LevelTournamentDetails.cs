using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Runs;

/// <summary>A run of the level tournament.</summary>
public sealed class LevelTournamentDetails(Row row) : EventRun(row)
{
    public int Id => Row.Int("Id", 1);

    /// <summary>"Level_5", "Level_10" or "Random".</summary>
    public string EventType => Row.Text("EventType");

    public string Rewards => Row.Text("Rewards");

    protected override bool Admits(Entrant player) => !Excludes(player);
}
