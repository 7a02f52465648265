using Tundrelle.Game.Cloud.Ports;

namespace Tundrelle.Game.Cloud.Slots;

/// <summary>One player's entry in one run of a league or season tournament.</summary>
public sealed class SlotRow(Row row)
{
    public string Unique_Id => row.Text("Unique_Id");

    /// <summary>0 unless the row's text is a number as the game writes it. With "07" for 7, any client could add a second row for a player.</summary>
    public int Tournament_Id => row.Int("Tournament_Id") is var id && row.Text("Tournament_Id") == $"{id}" ? id : 0;

    /// <summary>"Blast" or "Star"; empty in a season.</summary>
    public string TournamentName => row.Text("TournamentName");

    public string UserName => row.Text("UserName");

    public string StartTime => row.Text("StartTime");

    /// <summary>The earliest possible time if the row's text is not a date.</summary>
    public DateTime Start => ServerTime.Read(StartTime) ?? DateTime.MinValue;

    /// <inheritdoc cref="Start"/>
    public DateTime End => ServerTime.Read(row.Text("EndTime")) ?? DateTime.MinValue;

    /// <summary>The player's league when joining; empty in a season.</summary>
    public string League => row.Text("League");

    public int SlotNo => row.Int("SlotNo");

    public int Score => row.Int("Score");

    public bool isClaim => row.Int("isClaim") != 0;

    /// <summary>Distinguishes the device that claimed the run from the player's other devices.</summary>
    public string ClaimToken => row.Text("ClaimToken");

    /// <summary>With the league, the key of a slot in the index of the league table.</summary>
    internal string SlotTime => $"{SlotNo}{StartTime}";

    /// <summary>The rows of the whole slot, if they were read with this one. Use them once, for the other players go on playing.</summary>
    internal List<SlotRow>? Slot { get; set; }

    /// <summary>Names the slot, so that the device can ask for it before it has read this row.</summary>
    internal string Place => string.Join(';', Tournament_Id, SlotNo, StartTime, League, TournamentName);

    /// <returns>A row with nothing but its <see cref="Place"/>; null when the text is not one.</returns>
    internal static SlotRow? At(string place) => place.Split(';') is [var run, var slot, var start, var league, var name]
        ? new(new() { ["Tournament_Id"] = run, ["SlotNo"] = slot, ["StartTime"] = start, ["League"] = league, ["TournamentName"] = name })
        : null;
}
