using Tundrelle.Game.Board.Lessons;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Powers;

/// <summary>From the tap on the board to the end of the power's move.</summary>
public sealed partial class PlayerPowers
{
    /// <summary>Hands a tap to the armed power. A cell that it refuses leaves it armed.</summary>
    public void Tap(BlockManager cell)
    {
        if (Armed is not { } power || !InputController.canInput || !power.Accepts(cell))
            return;
        board.Outcome.ShouldUpdateScore = true;
        UserProfile.instance?.ArmedPower = 0;
        if (!power.Pick(cell))
        {
            board.Lesson?.Notice(LessonCue.PowerPicked, cell);
            return;
        }
        EndAim();
        board.Start(Work(power, cell));
        if (Lesson is not { Stage: PowerLessonStage.AwaitsTap } lesson)
            return;
        lesson.Stage = PowerLessonStage.Used;
        board.Lesson?.Notice(LessonCue.PowerUsed, cell);
    }

    private IEnumerator<Wait> Work(AimedPower power, BlockManager cell)
    {
        InputController.instance.DisableInput();
        board.Work.isPowerInUseFlag = true;
        bool isReleased = false;
        try
        {
            yield return board.Start(board.Pending.Holding(power.Strike(cell)));
            if (power.HoldSeconds is null)
                Release();
            yield return board.Start(board.EndPowerMove());
            if (power.HoldSeconds is > 0 and { } seconds)
                yield return Wait.Seconds(seconds);
        }
        finally
        {
            Release();
        }

        // A won level keeps the flag, and so does the next power once this one has let go.
        void Release()
        {
            if (!isReleased && !board.Outcome.gameComplete)
                PlayState.isPowerInUse = false;
            isReleased = true;
        }
    }
}
