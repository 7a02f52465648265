using Tundrelle.Game.Cloud;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Level.Sources;

/// <summary>Finds the file of a level. A downloaded copy takes precedence over the shipped file.</summary>
public static class LevelFiles
{
    /// <summary>Loads the current level. Call it once for each attempt: it advances the counters of <see cref="LevelLoader"/>.</summary>
    /// <returns>None when there is no such file.</returns>
    /// <exception cref="LevelDocumentException">The file is damaged.</exception>
    public static LoadedLevel? GetLevelXML()
    {
        if (GameMode.withCreator)
            return LoadEditedLevel();
        int levelNo = UserProfile.CurrentLevel;
        var label = LevelLoader.GetLevelType(levelNo);
        if (NowPlaying.IsThemeEpisode)
            return LoadThemeLevel(levelNo);
        if (NowPlaying.Tournament is { } tournament)
            return LoadEventLevel(levelNo, label, tournament);
        return LoadRegularLevel(levelNo);
    }

    /// <summary>The file that <see cref="GetLevelXML"/> would load now, without counting an attempt.</summary>
    /// <inheritdoc cref="GetLevelXML"/>
    public static LoadedLevel? Peek()
    {
        if (GameMode.withCreator)
            return LoadEditedLevel();
        if (NowPlaying.IsThemeEpisode)
            return LoadThemeLevel(UserProfile.CurrentLevel);
        return NowPlaying.Tournament is { } tournament
            ? ReadEventLevel(UserProfile.CurrentLevel, LevelType.Regular, tournament)
            : LoadRegularLevel(UserProfile.CurrentLevel);
    }

    /// <summary>
    /// Loads the requested variant, or the nearest one that exists. A downloaded special variant takes precedence. If the file of an added
    /// episode is damaged, it is fetched again for the next attempt.
    /// </summary>
    /// <exception cref="LevelDocumentException">The file that shipped is damaged.</exception>
    public static LoadedLevel? CheckAndLoadLevel(int levelNo, LevelType levelType)
    {
        if (LoadServerCopy(levelNo, LevelType.Special) is { } special)
            return special;
        LevelType[] nearest = levelType switch
        {
            LevelType.Special => [LevelType.Special, LevelType.SuperEasy, LevelType.Regular],
            LevelType.SuperEasy => [LevelType.SuperEasy, LevelType.Regular],
            _ => [LevelType.Regular],
        };
        foreach (var variant in nearest)
        {
            if (CheckAndLoadLevelFromLevelType(levelNo, variant) is { } level)
                return level;
        }
        DataBaseManager.instance.MendLevel(levelNo);
        return null;
    }

    /// <summary>The level in exactly that variant.</summary>
    /// <inheritdoc cref="CheckAndLoadLevel"/>
    public static LoadedLevel? CheckAndLoadLevelFromLevelType(int levelNo, LevelType levelType)
    {
        if (LoadServerCopy(levelNo, levelType) is { } copy)
            return copy;
        string name = FileName(levelNo, levelType);
        if (ReadStored(name, fromDirectory: true) is { } added)
            return new(added, $"Runtime_Episode_{levelType}", FileName(levelNo, LevelType.Regular));
        return AssetBundleLoader.LoadNormalLevel(name) is { } shipped ? new(shipped, levelType.ToString(), name) : null;
    }

    /// <returns>Why a downloaded level cannot be played; null when it can.</returns>
    public static string? FaultOf(string text, string fileName)
    {
        try
        {
            ReadPlayable(text, fileName);
            return null;
        }
        catch (LevelDocumentException error)
        {
            return error.Message;
        }
    }

    /// <summary>The retry count that the cloud has set for a variant in a group of episodes, such as "3_4".</summary>
    [Dormant("UserProfile.isSplLevelLoad decides by ranges of levels")]
    public static int GetRetryCount(string episodeNumber, LevelType levelType, int defaultRetry)
        => World.Current.Preferences.GetInt($"Episode_{episodeNumber}_{(levelType == LevelType.SuperEasy ? "Sp" : "Spl")}_Retry_Count", defaultRetry);

    /// <summary>A designer has a file of their own for the level, which may lie beyond the last one of the game.</summary>
    public static bool HasEdited(int levelNo)
        => GameMode.withCreator && XMLParser.fileExists(FileName(levelNo, LevelType.Regular) + ".xml", FileLocation.PersistantResource);

    /// <summary>A level's file name without extension.</summary>
    public static string FileName(int levelNo, LevelType levelType) => $"Level-{levelNo}" + levelType switch
    {
        LevelType.Special => "_SPL",
        LevelType.SuperEasy => "_SP",
        LevelType.Alternate => "_1",
        LevelType.MediumPlus => "_MP",
        _ => "",
    };

    private static LoadedLevel? LoadRegularLevel(int levelNo)
    {
        int retries = UserProfile.instance?.GetLevelData(levelNo, "")?.LevelRetry ?? 0;
        bool isSpecialDue = UserProfile.instance?.isSplLevelLoad(levelNo, retries) ?? false;
        return CheckAndLoadLevel(levelNo, isSpecialDue ? LevelType.Special : LevelType.Regular);
    }

    /// <summary>The level as last saved in the editor.</summary>
    private static LoadedLevel? LoadEditedLevel()
    {
        if (UserProfile.LevelName.Length == 0)
            return null;
        if (UserProfile.editorLevelType == "events")
            Constants.showHelp = false;
        string name = $"Level-{UserProfile.LevelName}{UserProfile.EditorSuffix}";
        string file = name + ".xml";
        return XMLParser.ReadText(file, FileLocation.PersistantResource) is { } text
            ? new(LevelDocument.Read(text.TrimStart('\uFEFF'), file), nameof(LevelType.Regular), name)
            : null;
    }

    private static LoadedLevel? LoadEventLevel(int levelNo, LevelType label, LevelTournamentRun run)
    {
        UserProfile.instance?.CreatenodeWithDefaultValue(levelNo, run.Name);
        if (UserProfile.instance?.GetLevelData(levelNo, run.Name) is { } record)
            UserProfile.instance.UpdateLevelData(record, doSaveXML: true, run.Name);
        if (run.Levels == 5)
            FirebaseController.analytics.Level_5_Event_Level_Start(levelNo, run.PartId, run.SlotId);
        else
            FirebaseController.analytics.Level_10_Event_Level_Start(levelNo, run.PartId, run.SlotId);
        return ReadEventLevel(levelNo, label, run);
    }

    /// <summary>A tournament may play another level's file in this position; the record and the label keep the position.</summary>
    private static LoadedLevel? ReadEventLevel(int levelNo, LevelType label, LevelTournamentRun run)
    {
        int fileNo = run.RandomlevelDetails.GetValueOrDefault(levelNo, levelNo);
        string name = $"Level-{fileNo}_{run.Levels}-p{run.PartId}-s{run.SlotId}{(run.isRepeatMode ? "-upper" : "")}";
        return AssetBundleLoader.LoadEventLevel(name) is { } document ? new(document, label.ToString(), FileName(levelNo, label)) : null;
    }

    private static LoadedLevel? LoadThemeLevel(int levelNo)
        => AssetBundleLoader.LoadThemeLevel($"Level-{levelNo}_THM_1") is { } document
            ? new(document, nameof(LevelType.Regular), $"Level-{levelNo}_THM")
            : null;

    private static LoadedLevel? LoadServerCopy(int levelNo, LevelType levelType)
        => ReadStored(FileName(levelNo, levelType), fromDirectory: false) is { } copy
            ? new(copy, $"Server_{levelType}", FileName(levelNo, LevelType.Regular), IsLoadedFromServer: true)
            : null;

    /// <summary>A damaged copy, or one made for a later version, counts as missing, so that the next source is used.</summary>
    private static LevelDocument? ReadStored(string name, bool fromDirectory)
    {
        string storedName = DataEncryptor.GetEncryptedString(name + ".xml");
        if (XMLParser.ReadText(storedName, FileLocation.PersistantResource, isEncrypted: true, fromDirectory) is not { } text)
            return null;
        try
        {
            return ReadPlayable(text, name + ".xml");
        }
        catch (LevelDocumentException error)
        {
            World.Current.Log.Warn($"the server's copy of a level is passed over: {error.Message}");
            return null;
        }
    }

    private static LevelDocument ReadPlayable(string text, string fileName)
    {
        var level = LevelDocument.Read(text, fileName);
        LevelSupport.Check(level, fileName);
        return level;
    }
}
