using Tundrelle.Engine.Ui.Scrolling;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Events.Leaderboards;

/// <summary>Carries the player's row of a <see cref="Leaderboard"/> from the rank shown last time to the present one, a row at a time.</summary>
public sealed class RankClimb : Component
{
    private const float StepSeconds = 0.2f;

    /// <summary>From this many ranks on, the row stays enlarged and does not pause between steps.</summary>
    private const int LongClimb = 5;

    private const float PauseSeconds = 0.1f;

    private static readonly Vector3 s_lifted = new(1.02f, 1.15f, 1);

    /// <summary>Seconds for which the old rank is shown.</summary>
    public float Delay { get; set; } = 2;

    /// <summary>Seconds from the arrival in the top three to the confetti.</summary>
    public float CheerDelay { get; set; } = 0.5f;

    public bool SoundsOnFall { get; set; } = true;

    public SceneObject? trail { get; set; }

    public SceneObject? shine { get; set; }

    public SceneObject? confetti { get; set; }

    private Leaderboard Board => Get<Leaderboard>()!;

    private SceneObject OwnCard => Board.ownRow!.card!.Object;

    /// <summary>
    /// Shows the player's row at its old rank and then moves it to its place; the player cannot scroll meanwhile. The returned routine
    /// ends on arrival, and at once if the rank is unchanged or below 1, or the player is not listed.
    /// </summary>
    public Routine From(int oldRank) => Start(nameof(Climb), Climb(oldRank));

    /// <summary>Ends a climb where it is, before the board gets other rows.</summary>
    internal void Cancel()
    {
        Stop(nameof(Climb));
        StopAll();
    }

    private IEnumerator<Wait> Climb(int oldRank)
    {
        var board = Board;
        if (board.OwnIndex < 0 || oldRank < 1 || oldRank == board.Rows[board.OwnIndex].Rank)
            yield break;
        int rank = board.Rows[board.OwnIndex].Rank;

        // The player comes first among equal scores, so a better rank never moves the row down.
        int goal = board.Rows.TakeWhile(row => row.Rank != rank).Count();
        board.MoveOwnRow(goal);
        int[] ranks = [.. board.Rows.Select(static row => row.Rank)];
        int start = Math.Min(oldRank, ranks.Length) - 1;
        int way = Math.Sign(goal - start);
        ShowOldRanks(start, goal, oldRank);

        var view = Get<ScrollView>()!;
        view.Enabled = false;
        try
        {
            yield return Wait.Seconds(Delay);
            bool isLong = Math.Abs(oldRank - rank) >= LongClimb;
            trail!.Active = true;
            for (int from = start; from != goal; from += way)
            {
                board.MoveOwnRow(from + way);
                board.SetRank(from, ranks[from]);
                board.SetRank(from + way, from + way == goal ? rank : from + way + 1);
                yield return Start(Step(way, lifts: !isLong || from == start, drops: !isLong || from + way == goal));
                if (!isLong)
                    yield return Wait.Seconds(PauseSeconds);
            }
            board.SetRank(goal, rank);
            board.ShowTrade(0);
        }
        finally
        {
            view.Enabled = true;
            trail!.Active = false;
            OwnCard.StopTweens();
            OwnCard.LocalScale = Vector3.One;
        }
        shine!.Active = true;
        if (rank < oldRank && rank <= Ranks.LastWithMedal)
            Later(CheerDelay, Cheer);
    }

    /// <summary>Puts the player's row back, and gives the rows that it will pass the ranks that they had before.</summary>
    private void ShowOldRanks(int start, int goal, int oldRank)
    {
        var board = Board;
        board.MoveOwnRow(start);
        for (int index = Math.Min(start, goal); index <= Math.Max(start, goal); index++)
        {
            var row = board.Rows[index];
            board.SetRank(index, index == start ? oldRank : row.RankBefore ?? Math.Max(1, row.Rank + Math.Sign(goal - start)));
        }
        board.ShowTrade(0);
    }

    /// <param name="way">1 down the list, -1 up.</param>
    private IEnumerator<Wait> Step(int way, bool lifts, bool drops)
    {
        if (way < 0 || SoundsOnFall)
            Object.PlaySound("rankStep");
        if (lifts)
            OwnCard.ScaleTo(s_lifted, StepSeconds / 2);
        int frames = (int)MathF.Round(StepSeconds / World.StepSeconds);
        for (int frame = 1; frame <= frames; frame++)
        {
            Board.ShowTrade(-way * (1 - (float)frame / frames));
            yield return Wait.NextFrame;
        }
        if (drops)
            OwnCard.ScaleTo(1, StepSeconds / 2);
    }

    private void Cheer()
    {
        Object.PlaySound("rankWin");
        confetti!.Active = true;
    }
}
