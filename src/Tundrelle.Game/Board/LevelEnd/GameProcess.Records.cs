using System.Globalization;
using Tundrelle.Game.Board.LevelEnd;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;

namespace Tundrelle.Game.Board;

/// <summary>Stores starts and failed attempts in the player's record of the level.</summary>
public sealed partial class GameProcess
{
    private const string NothingRecorded = "0";

    /// <summary>Captured at the start, like the next two: the player may be elsewhere by the time this session is destroyed.</summary>
    private readonly int _levelNo = UserProfile.CurrentLevel;
    private readonly string _setName = NowPlaying.SetName;

    private bool IsRegularLevel { get; } = NowPlaying.IsRegular;

    private AttemptSummary? _attempt;

    /// <summary>Appends the open goals of this attempt to the record of a level not yet won.</summary>
    protected override void OnDestroy()
    {
        if (!introDone || StoredRecord is not { LevelScore: 0 } record)
            return;
        string added = string.Join(';', _attempt!.Entries.Select(entry => $"{levelType}-{entry}"));
        if (added.Length > 0)
            Store(record with { RemainingObjectives = IsUnset(record.RemainingObjectives) ? added : $"{record.RemainingObjectives};{added}" });
    }

    private LevelData? StoredRecord => UserProfile.instance?.GetLevelData(_levelNo, _setName);

    /// <summary>Creates the level's record if it has none, and stores the time and session of its first start.</summary>
    private void NoteStart()
    {
        World.Preferences.SetString("lastPlayedLevel", _levelNo.ToString(CultureInfo.InvariantCulture));
        UnlockPowers();
        if (UserProfile.instance is not { } profile)
            return;
        if (StoredRecord is null)
            profile.CreatenodeWithDefaultValue(_levelNo, _setName);
        if (StoredRecord is not { } record)
            return;
        if (IsUnset(record.StartTime))
            Store(record with { StartTime = World.UtcNow.ToString(CultureInfo.InvariantCulture), StartSession = SessionManager.instance.SessionCount });
        else if (record.StartSession == 0)
            Store(record with { StartSession = SessionManager.instance.SessionCount });
    }

    private void Store(LevelData record) => UserProfile.instance!.UpdateLevelData(record, doSaveXML: true, _setName);

    /// <summary>Sends the record of a won regular level to the cloud, and looks for new episodes when the last ones come into sight.</summary>
    private void SendToCloud(LevelData record)
    {
        if (!IsRegularLevel)
            return;
        var cloud = DataBaseManager.instance;
        cloud.UpdateUserLevelData(record);
        if (!cloud.CheckedForRuntimeEpisodeData)
            cloud.CheckForUnlockedLevelAndEpsiodeSync();
    }

    private static bool IsUnset(string? text) => text is null or "" or NothingRecorded;
}
