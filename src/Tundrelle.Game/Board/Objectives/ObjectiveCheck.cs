using Tundrelle.Game.Board.State;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Objectives;

/// <summary>
/// Compares the goals of the level with what was reached, strikes off what is done, and declares the level won when
/// nothing is left.
/// </summary>
internal sealed class ObjectiveCheck(GamePlay board)
{
    private LevelRules Rules => board.Rules;

    public void Run()
    {
        if (Rules.IsOpen(Objective.Score) && board.Counters.levelScore >= Rules.targetScore)
            Rules.Meet(Objective.Score);
        CheckLayers(Objective.Jelly, board.Counters.jellyCounter);
        CheckLayers(Objective.Stone, board.Counters.stoneCounter);
        if (Rules.IsOpen(Objective.Orders))
            CheckOrders();
        if (Rules.AllMet && (!board.Outcome.keepOn || Rules.mode == LevelMode.Time && board.Counters.timeCounter == 0))
        {
            board.Outcome.keepOn = true;
            board.Outcome.gameComplete = true;
            board.EndPlay();
        }
    }

    private void CheckLayers(Objective objective, int left)
    {
        if (!Rules.IsOpen(objective))
            return;
        board.ShowObjective(objective);
        if (left > 0)
            return;
        Rules.Meet(objective);
        board.Tick(objective);
    }

    /// <summary>Two orders of one kind both want what the first of them wants.</summary>
    private void CheckOrders()
    {
        var (kinds, counts) = (Rules.orderNo, Rules.orderCounts);
        var met = new List<int>();
        for (int i = 0; i < kinds.Count; i++)
        {
            if (board.Counters.Reached(kinds[i]) >= counts[kinds.IndexOf(kinds[i])])
                met.Add(i);
            else if (!OrderKind.IsColor(kinds[i]))
                board.ShowOrder(kinds[i]);
        }
        for (int i = met.Count - 1; i >= 0; i--)
        {
            board.Tick(LevelGoal.Order(kinds[met[i]]));
            kinds.RemoveAt(met[i]);
            counts.RemoveAt(met[i]);
        }
        if (kinds.Count > 0)
            return;
        Rules.Meet(Objective.Orders);
        InputController.instance.DisableInput();
    }
}
