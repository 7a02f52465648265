using System.Globalization;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Profile;

// Which file the level loader opens in creator mode.
public sealed partial class UserProfile
{
    private sealed partial class Shared
    {
        public string LevelName = "";
        public string EditorLevelType = "";
        public EditorEventLevel EditorEvent = new();
    }

    /// <summary>The number or name of the level chosen in the editor.</summary>
    public static string LevelName
    {
        get => Static.LevelName;
        set => Static.LevelName = value;
    }

    /// <summary>The suffix of its file name, or "events" for <see cref="EditorEvent"/>.</summary>
    public static string editorLevelType
    {
        get => Static.EditorLevelType;
        set => Static.EditorLevelType = value;
    }

    /// <summary>What follows <see cref="LevelName"/> in the name of the level's file.</summary>
    public static string EditorSuffix => editorLevelType == "events" ? EditorEvent.Suffix : editorLevelType;

    /// <summary>The edited level has no number of its own. It plays under another one, but is not the board that this number's lesson needs.</summary>
    public static bool IsLevelNumberless => GameMode.withCreator && LevelName.Length > 0
        && !int.TryParse(LevelName.Split('_')[0], NumberStyles.None, CultureInfo.InvariantCulture, out _);

    public static EditorEventLevel EditorEvent
    {
        get => Static.EditorEvent;
        set => Static.EditorEvent = value;
    }
}

/// <summary>The event level chosen in the editor.</summary>
/// <param name="eventVersion">0 the plain file, 1 the one for repeat runs, 2 the alternate.</param>
public sealed record EditorEventLevel(string eventType = "5", string eventPart = "1", string eventSlot = "1", int eventVersion = 0)
{
    public string Suffix => $"_{eventType}-p{eventPart}-s{eventSlot}" + eventVersion switch { 1 => "-upper", 2 => "-alt", _ => "" };
}
