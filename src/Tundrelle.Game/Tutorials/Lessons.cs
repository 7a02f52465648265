using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tutorials.Running;
using Tundrelle.Game.Tutorials.Scripts;

namespace Tundrelle.Game.Tutorials;

/// <summary>Gives each level its lesson.</summary>
public static class Lessons
{
    public static void AddTo(World world) => LevelEvents.Current.ChooseLesson = Choose;

    /// <summary>The table has a lesson for the current level, even when lessons are off or the player no longer needs it.</summary>
    [Dormant("GamePlay.helpLevel tells whether a lesson was given")]
    public static bool isHelpLevel(this GamePlay board) => Find(board) is not null;

    /// <summary>Adds a runner for this entry to the board; a script that cannot be read is logged and gives null.</summary>
    internal static ILesson? Attach(GamePlay board, LessonEntry entry)
        => Read(board, content => (ILesson)board.Object.Add(new LessonRunner(entry, LessonScript.Load(content, entry.Script))));

    private static ILesson? Choose(GamePlay board)
        => Constants.showHelp && NowPlaying.IsRegular && !SeasonalTheme._SpecialModeTesting && !UserProfile.IsLevelNumberless
            && Find(board) is { IsKnown: false } entry ? Attach(board, entry) : null;

    private static LessonEntry? Find(GamePlay board)
        => Read(board, content => LessonTable.Load(content).Entries.FirstOrDefault(entry => entry.BelongsTo(UserProfile.CurrentLevel, board)));

    /// <summary>A fault in a file is logged and gives null: the level begins without a lesson.</summary>
    private static T? Read<T>(GamePlay board, Func<GameContent, T?> read) where T : class
    {
        try
        {
            return read(board.World.Content);
        }
        catch (LessonException error)
        {
            board.World.Log.Error(error.Fault.ToString());
            return null;
        }
    }
}
