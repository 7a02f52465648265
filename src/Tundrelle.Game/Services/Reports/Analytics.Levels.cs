namespace Tundrelle.Game.Services;

public sealed partial class Analytics
{
    public const int LastTutorialLevel = 5;

    private const string TutorialBegun = "fbase_begin_tut";

    /// <summary>Reports the start of the tutorial, once.</summary>
    public void BeginTutorial()
    {
        if (Reaches(TutorialBegun))
            LogEvent("tutorial_begin");
    }

    /// <summary>Reports the end of the tutorial, once, and only after its start.</summary>
    public void EndTutorial()
    {
        if (Preferences.Has(TutorialBegun) && Reaches("fbase_end_tut"))
            LogEvent("tutorial_complete");
    }

    public void TutorialStart(int LevelNumber) => LogEvent($"Tutorial_{LevelNumber}_Level{LevelNumber}_Start");

    public void TutorialComplete(int LevelNumber) => LogEvent($"Tutorial_{LevelNumber}_Level{LevelNumber}_Complete");

    /// <summary>Reports the start of a level higher than any started before.</summary>
    public void LogLevelStart(int level)
    {
        LogTutorialLevel("a0_tutorial_level_start", level);
        if (!Reaches("fbase_levelstart", level))
            return;
        SetUserProperty(UserProperty.CurrentLevel, level);
        LogEvent("level_start", LevelName(level));
    }

    public void LogLevelEnd(int level)
    {
        LogTutorialLevel("a0_tutorial_level_end", level);
        LogEvent("level_end", LevelName(level));
    }

    public void LevelFailed(int level) => LogEvent("a0_level_fail", ("level", level), LevelName(level));

    public void Rescue_Used(int level) => LogEvent("a0_rescue_used", LevelName(level));

    private void LogTutorialLevel(string name, int level)
    {
        if (level <= LastTutorialLevel && Reaches(name, level))
            LogEvent(name, ("Level", $"Level-{level}"));
    }

    private static (string, object) LevelName(int level) => ("level_name", $"Level_{level}");
}
