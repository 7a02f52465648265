using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Runs;

/// <summary>A run of the trophy tournament.</summary>
public sealed class TrophyTournamentDetails(Row row) : EventRun(row)
{
    public int Id => Row.Int("Id");

    /// <summary>The rewards of the bronze, silver and gold crown, joined by ";".</summary>
    public string Rewards => Row.Text("Rewards");

    /// <summary>The highest last unlocked level that may take part; 0 for no limit.</summary>
    public int UptoLevels => Row.Int("UptoLevels");

    protected override bool Admits(Entrant player)
        => !Excludes(player) && (UptoLevels == 0 || UptoLevels >= player.LastUnlockedLevel) && HasTimeToJoin(player);
}
