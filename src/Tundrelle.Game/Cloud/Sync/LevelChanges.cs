using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Cloud.Sync;

/// <summary>
/// Spares a sync from reading the player's thousands of level rows when they have not changed. Every write of levels raises a counter in
/// the profile row afterwards. The device stores up to which count it has merged them, and which of its own levels are still to be sent.
/// </summary>
internal sealed class LevelChanges(CloudLink link)
{
    private const string Counter = "LevelChanges";

    /// <summary>Earlier versions of the game write levels without raising the counter, so after this many days all rows are read anyway.</summary>
    private const int MostDaysUnread = 7;

    /// <summary>The count up to which the rows that a sync has begun to read will be merged; null while none is read.</summary>
    private int? _reading;

    /// <summary>Levels whose latest result the server may lack.</summary>
    public IEnumerable<int> Unsent => Marks.Where(static levelNo => UserProfile.instance!.GetLevelData(levelNo, "") is not null);

    private static Preferences Preferences => World.Current.Preferences;

    private static int Today => (int)(World.Current.UtcNow - DateTime.UnixEpoch).TotalDays;

    private string MergedKey => link.KeyForBackEnd("MergedLevelChanges");

    private string ReadDayKey => link.KeyForBackEnd("LevelsReadDay");

    private string UnsentKey => link.KeyForBackEnd("UnsentLevels");

    private IEnumerable<int> Marks
    {
        get => Preferences.GetString(UnsentKey).Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static text => ExtentionMenthods.TryParseInt(text, 0));
        set => Preferences.SetString(UnsentKey, string.Join(' ', value));
    }

    /// <summary>Raises the counter. Call it after the write, or another device could count the change without finding it.</summary>
    /// <returns>The profile row; only its key when the player has none yet.</returns>
    public static Row CountWrite(CloudCall call)
        => call.Count(Schema.Profiles, call.ProfileKey, Counter) is var answer && answer.WasAccepted ? answer.Value : call.ProfileKey;

    /// <summary>Whether the server's level rows may hold something that the device has not merged.</summary>
    public bool AreIn(Row? profile) => profile is null || !Preferences.Has(MergedKey) || Preferences.GetInt(MergedKey) != profile.Int(Counter)
        || Today - Preferences.GetInt(ReadDayKey) is < 0 or >= MostDaysUnread;

    /// <param name="profile">As it was before the first level row was read.</param>
    public void BeginRead(Row? profile) => _reading = profile?.Int(Counter) ?? 0;

    /// <param name="isMerged">Device and server have the same results now.</param>
    public void EndRead(bool isMerged)
    {
        if (isMerged && _reading is { } count)
        {
            Preferences.SetInt(MergedKey, count);
            Preferences.SetInt(ReadDayKey, Today);
        }
        _reading = null;
    }

    public void MarkUnsent(int levelNo)
    {
        if (!Marks.Contains(levelNo))
            Marks = [.. Marks, levelNo];
    }

    /// <summary>Levels were written and counted. Those that have improved since stay marked.</summary>
    /// <param name="profile">What <see cref="CountWrite"/> has returned.</param>
    public void OnSent(LevelData[] levels, Row profile)
    {
        var stored = levels.Where(static level => UserProfile.instance!.GetLevelData(level.LevelNo, "") is { } now && LevelResult.Of(now) == LevelResult.Of(level));
        if (Preferences.GetString(UnsentKey).Length > 0)
            Marks = [.. Marks.Except(stored.Select(static level => level.LevelNo))];

        // Without a write of another device in between, this one knows all that the new count stands for.
        int count = profile.Int(Counter);
        if (_reading == count - 1)
            _reading = count;
        if (Preferences.Has(MergedKey) && Preferences.GetInt(MergedKey) == count - 1)
            Preferences.SetInt(MergedKey, count);
    }

    /// <summary>Another player's rows count from now on.</summary>
    public void Forget()
    {
        _reading = null;
        Preferences.Delete(MergedKey);
        Preferences.Delete(UnsentKey);
    }
}
