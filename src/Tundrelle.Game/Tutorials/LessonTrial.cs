using Tundrelle.Engine.Templates;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tutorials.Running;
using Tundrelle.Game.Tutorials.Scripts;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Tutorials;

/// <summary>One lesson in its own world, followed by a <see cref="LessonWalker"/>: on its level, or on its board in content/lessons/boards.</summary>
public sealed class LessonTrial
{
    /// <summary>Seconds after which a lesson counts as hanging.</summary>
    private const double Patience = 180;

    private readonly World _world;
    private LessonRunner? _runner;
    private bool _isOpened;

    /// <summary>Starts the game in an empty world.</summary>
    /// <exception cref="StartException" />
    public LessonTrial(World world, string script, string? language = null)
    {
        _world = world;
        Constants.showHelp = true;
        var entry = LessonTable.Load(world.Content).Entries.FirstOrDefault(line => line.Script == script) ?? new LessonEntry(script);
        if (entry.Level > 0)
        {
            GameStart.Begin(world, new StartOptions(Level: entry.Level, Language: language));
        }
        else
        {
            string board = world.Content.Files.FileOf("boards/" + script) ?? throw new StartException($"No level and no board has the lesson '{script}'.");
            GameStart.Begin(world, new StartOptions(LevelFile: board, Language: language));
            LevelEvents.Current.ChooseLesson = level => Lessons.Attach(level, entry);
            foreach (var step in LessonScript.Load(world.Content, script).Steps.Where(static step => step.Task == StepTask.PressPower))
                GameProcess.UnlockPower(step.Power);
        }
        LevelEvents.Current.Opened += board => (_runner, _isOpened) = (board.Get<LessonRunner>(), true);
        Walker = new SceneObject(world, nameof(LessonWalker)).Add<LessonWalker>();
        Walker.Object.KeepAcrossScenes();
    }

    public LessonWalker Walker { get; }

    /// <summary>After <see cref="Run"/>: the player would be locked out.</summary>
    public bool Hangs { get; private set; }

    public static IEnumerable<string> Scripts(GameContent content) =>
        from path in content.Files.Paths
        where path.StartsWith(LessonScript.Folder, StringComparison.Ordinal)
        orderby path
        select path[LessonScript.Folder.Length..];

    /// <summary>The lines of the table of lessons; null when it has a fault, which <see cref="FindFaults"/> names.</summary>
    public static IReadOnlyList<LessonEntry>? ReadTable(GameContent content)
    {
        try
        {
            return LessonTable.Load(content).Entries;
        }
        catch (LessonException)
        {
            return null;
        }
    }

    /// <summary>Finds faults in the table and the scripts without playing them.</summary>
    public static IReadOnlyList<ContentFault> FindFaults(GameContent content)
    {
        try
        {
            var english = content.Files.Parsed("Locales/strings-EN", TextTable.Read)!;
            var scripts = Scripts(content).Concat(LessonTable.Load(content).Entries.Select(static entry => entry.Script)).Distinct();
            return
            [
                .. from script in scripts.Select(name => LessonScript.Load(content, name))
                   from step in script.Steps
                   where step.Text is { } id && !english.Texts.ContainsKey(id)
                   select new ContentFault(script.File, step.Line, $"there is no text '{step.Text}'"),
            ];
        }
        catch (LessonException error)
        {
            return [error.Fault];
        }
    }

    /// <summary>Runs the world until the lesson is over and the player has the board. Returns what went wrong, or null.</summary>
    public string? Run()
    {
        var logged = new List<string>();
        _world.Log.Sink = logged.Add;
        Hangs = !_world.RunUntil(() => _isOpened && _runner?.IsClosed != false && (PlayersTurn.IsNow || GamePlay.instance?.Outcome.IsDecided != false), Patience);
        if (Hangs)
            return $"it hangs{(_runner?.Open is { } shown ? $" in line {shown.Step.Line}" : "")}. {Walker.Faults.Concat(logged).FirstOrDefault()}";
        if (_runner is null)
            return logged.FirstOrDefault() ?? "the level began without it";
        return _runner.Failure ?? Walker.Faults.Concat(logged).FirstOrDefault() ?? (PlayersTurn.IsNow ? null : "the level is over with the lesson");
    }
}
