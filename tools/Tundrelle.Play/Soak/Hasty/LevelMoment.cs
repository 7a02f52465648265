using Tundrelle.Game.Ads.Playback;
using Tundrelle.Game.Board;
using Tundrelle.Game.Tutorials.Running;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Play.Soak.Hasty;

/// <summary>All that decides what an input does now. Whenever it changes, something has happened that an input may get in the way of.</summary>
internal readonly record struct LevelMoment(
    string Window, bool IsOpen, bool IsPaused, bool IsPowerInUse, bool IsHelped, bool IsAdvert, bool IsEndingMove, bool IsShuffling,
    bool IsWon, bool IsLost, bool IsClosing, int Moves, int Step, int LastSeconds)
{
    public static LevelMoment Now
    {
        get
        {
            var board = GamePlay.instance;
            return new(
                StackManager.instance.PeekScreenName(), InputController.canInput, PlayState.isGamePaused, PlayState.isPowerInUse,
                PlayState.isHelpOnScreen || InputController.instance.isHelpOn, FullScreenAd.IsShowing,
                board?.IsEndingMove == true, board?.Work.shuffling == true,
                board?.Outcome.gameComplete == true, board?.Outcome.gameOver == true, board?.Outcome.askedOnce == true, board?.Counters.MovesMade ?? 0,
                (board?.Lesson as LessonRunner)?.Open?.Step.Line ?? 0,
                board is { Rules.IsTimed: true, Counters.timeCounter: < 3 and var seconds } ? 3 - seconds : 0);
        }
    }

    public override string ToString() => string.Join(' ', new[]
    {
        Window, IsOpen ? "open" : "shut", Word(IsPaused, "paused"), Word(IsPowerInUse, "power"), Word(IsHelped, "help"), Word(IsAdvert, "advert"),
        Word(IsEndingMove, "ending-move"), Word(IsShuffling, "shuffling"),
        Word(IsWon, "won"), Word(IsLost, "lost"), Word(IsClosing, "closing"), $"{Moves} moves",
        Word(Step > 0, $"lesson line {Step}"), Word(LastSeconds > 0, $"{3 - LastSeconds} s left"),
    }.Where(static word => word.Length > 0));

    private static string Word(bool holds, string word) => holds ? word : "";
}
