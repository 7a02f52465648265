namespace Tundrelle.Game.Services;

public sealed partial class Analytics
{
    public void Level_5_Event_Start(int partNumber, int slotNumber) => LogSlot("a0_levelevent_5_start", partNumber, slotNumber);

    public void Level_10_Event_Start(int partNumber, int slotNumber) => LogSlot("a0_levelevent_10_start", partNumber, slotNumber);

    public void Level_5_Event_End(int partNumber, int slotNumber) => LogSlot("a0_levelevent_5_end", partNumber, slotNumber);

    public void Level_10_Event_End(int partNumber, int slotNumber) => LogSlot("a0_levelevent_10_end", partNumber, slotNumber);

    public void Level_5_Event_Level_Start(int level, int part, int slot) => LogSlotLevel("a0_levelevent_5_level_start", level, part, slot);

    public void Level_10_Event_Level_Start(int level, int part, int slot) => LogSlotLevel("a0_levelevent_10_level_start", level, part, slot);

    public void Level_5_Event_Level_End(int level, int part, int slot) => LogSlotLevel("a0_levelevent_5_level_end", level, part, slot);

    public void Level_10_Event_Level_End(int level, int part, int slot) => LogSlotLevel("a0_levelevent_10_level_end", level, part, slot);

    public void Repeat_Level_Event_Unlocked(string unlock_method, string levelEvent)
        => LogEvent("a0_repeat_event_" + levelEvent, ("unlock_method", unlock_method));

    public void Gift_Achieved(string giftName) => LogEvent("a0_gift_achieved", ("gift_number", giftName));

    public void Log_LeagueUserCount(string league) => LogEvent("a0_league_users", ("League", league));

    private void LogSlot(string name, int part, int slot) => LogEvent(name, ("Level_Slot", $"p{part}_s{slot}"));

    private void LogSlotLevel(string name, int level, int part, int slot) => LogEvent(name, ("Level_Slot", $"Level_{level}_p{part}_s{slot}"));
}
