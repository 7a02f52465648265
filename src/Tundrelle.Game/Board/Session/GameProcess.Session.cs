using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board;

/// <summary>The level's start: reads the level, waits for the opening and hands the board to the player.</summary>
public sealed partial class GameProcess
{
    /// <summary>Seconds from the level's start until the board has slid in.</summary>
    private const float SlidInSeconds = 4.7f;

    /// <summary>Seconds for which the settled board rests before the player gets it.</summary>
    private const float RestSeconds = 1.5f;

    /// <summary>The level to play. Set it before the first frame.</summary>
    public LevelDocument? Level { get; set; }

    /// <summary>The level's name in error messages.</summary>
    public string LevelName { get; set; } = "level";

    /// <summary>The variant of the level file, as the player's record stores it.</summary>
    public string levelType { get; set; } = "";

    /// <summary>Why the level could not be read; null when it could.</summary>
    public string? Failure { get; private set; }

    /// <summary>The opening is over and the board was handed to the player or to a lesson.</summary>
    public bool introDone { get; private set; }

    /// <summary>Begins a level on a new panel.</summary>
    public static GameProcess Begin(World world, LevelDocument level, string name, SceneObject? parent = null)
    {
        var panel = new SceneObject(world, "GamePlayRootPanel", parent);
        var session = panel.Add<GameProcess>();
        session.Level = level;
        session.LevelName = name;
        panel.Add<GamePlay>();
        panel.Add<LevelReader>();
        panel.Add<MatchIndicator>();
        return session;
    }

    protected override void OnFirstFrame()
    {
        if (Level is not null)
            SetGameProcess(Level);
    }

    private void SetGameProcess(LevelDocument level)
    {
        PlayState.SetPaused(this, true);
        InputController.instance.DisableInput();
        NoteStart();
        try
        {
            Get<LevelReader>()!.ReadLevel(level, LevelName);
        }
        catch (LevelDocumentException error)
        {
            World.Log.Error(error.Message);
            Failure = error.Message;
            InputController.instance.EnableInput();
            return;
        }
        Object.GetAbove<BoardPlace>()?.Apply();
        _attempt = new(Board);
        // Before the features hear of the level: an error there must not keep the board from the player.
        Start(SetGamePlay());
        ReportStart();
        LevelEvents.Current.OnStarted(Board);
    }

    /// <summary>Waits for the board to slide in, settles it and hands it to the player, or to the level's lesson.</summary>
    private IEnumerator<Wait> SetGamePlay()
    {
        yield return Wait.Seconds(SlidInSeconds);
        var events = LevelEvents.Current;
        PlayState.SetHelp(this, true);
        InputController.instance.DisableInput();
        yield return Board.Start(Board.UpdateMatchBlocks());
        Board.Work.affectedBlock.AddRange(Board.Cells);
        var lesson = Board.Lesson = events.ChooseLesson?.Invoke(Board);
        Board.helpLevel = lesson is not null;
        if (lesson is not null)
            yield return Start(lesson.Begin());
        yield return Board.Start(Board.CheckAllAffectedColumns(finishMove: true));
        if (lesson is null)
            yield return Board.Start(Board.CallPlaceSelectedBoostPowers(countsCandies: true));
        yield return Wait.Seconds(RestSeconds);
        yield return Wait.Until(() => !Board.IsEndingMove);
        introDone = true;
        PlayState.SetHelp(this, false);
        if (!Board.Outcome.askedOnce)
            Open(lesson);
        events.OnOpened(Board);
    }

    private void Open(ILesson? lesson)
    {
        PlayState.SetPaused(this, false);
        PlayState.isPowerInUse = false;
        InputController.instance.EnableAllowTouch();
        if (lesson is null)
            HandToPlayer();
        Board.startTimer();
    }

    private void HandToPlayer()
    {
        Board.Work.isAutoMatchOn = false;
        InputController.instance.EnableInput();
        Get<MatchIndicator>()?.StartHint();
    }
}
