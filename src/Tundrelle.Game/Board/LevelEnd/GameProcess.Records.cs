using System.Globalization;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Board;

/// <summary>Stores starts and failed attempts in the player's record of the level.</summary>
public sealed partial class GameProcess
{
    private const string NothingRecorded = "0";

    /// <summary>Captured at the start: the current level may have changed by the time this session is destroyed.</summary>
    private readonly int _levelNo = UserProfile.CurrentLevel;
    private readonly string _theme = UserProfile.CurrentRunningSpecialTheme;

    /// <summary>Appends the open goals of this attempt to the record of a level that was never won.</summary>
    protected override void OnDestroy()
    {
        if (!introDone || StoredRecord is not { LevelScore: 0 } record)
            return;
        string open = OpenGoals();
        var entries = Board.Elements.Present.Select(element => element.DescribeRemains(open)).Prepend(open);
        string added = string.Join(';', entries.Where(static entry => entry?.Length > 0).Select(entry => $"{levelType}-{entry}"));
        if (added.Length > 0)
            Store(record with { RemainingObjectives = IsUnset(record.RemainingObjectives) ? added : $"{record.RemainingObjectives};{added}" });
    }

    private LevelData? StoredRecord => UserProfile.instance?.GetLevelData(_levelNo, _theme);

    /// <summary>Creates the level's record if it has none, and stores the time and session of its first start.</summary>
    private void NoteStart()
    {
        World.Preferences.SetString("lastPlayedLevel", _levelNo.ToString(CultureInfo.InvariantCulture));
        UnlockPowers();
        if (UserProfile.instance is not { } profile)
            return;
        if (StoredRecord is null)
            profile.CreatenodeWithDefaultValue(_levelNo, _theme);
        if (StoredRecord is not { } record)
            return;
        if (IsUnset(record.StartTime))
            Store(record with { StartTime = World.UtcNow.ToString(CultureInfo.InvariantCulture), StartSession = SessionManager.instance.SessionCount });
        else if (record.StartSession == 0)
            Store(record with { StartSession = SessionManager.instance.SessionCount });
    }

    private void Store(LevelData record) => UserProfile.instance!.UpdateLevelData(record, doSaveXML: true, _theme);

    /// <summary>Sends the record of a won regular level to the cloud, and looks for new episodes when the last ones come into sight.</summary>
    private void UpdateAWSLeveldata(LevelData record)
    {
        if (_theme.Length > 0)
            return;
        var cloud = DataBaseManager.instance;
        cloud.UpdateUserLevelData(record);
        if (!cloud.CheckedForRuntimeEpisodeData)
            cloud.CheckForUnlockedLevelAndEpsiodeSync();
    }

    private static bool IsUnset(string? text) => text is null or "" or NothingRecorded;

    /// <summary>What is left of each goal, in the order in which the HUD shows them; a met one counts as 0.</summary>
    private string OpenGoals()
    {
        var goals = Level!.Objectives;
        var counters = Board.Counters;
        var left = new List<int>();
        if (goals.Has(Objective.Jelly))
            left.Add(counters.jellyCounter);
        if (goals.Has(Objective.Stone))
            left.Add(counters.stoneCounter);
        left.AddRange(goals.Orders.Select(order => order.Count - counters.Reached(order.Kind)));
        if (goals.Has(Objective.Princess) && Level.Objects.PrincessesAreObjective)
            left.Add(counters.Left[(int)Objective.Princess]);
        return string.Join('_', left.Select(static count => Math.Max(0, count)));
    }
}
