using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board;

/// <summary>What the player reads about the goals of the level.</summary>
public sealed partial class GamePlay
{
    /// <summary>The HUD shows the layers that are left.</summary>
    internal void ShowObjective(Objective objective)
        => Hud.ShowGoal(objective,
            Math.Max(0, objective == Objective.Jelly ? Counters.jellyCounter : Counters.stoneCounter));

    /// <summary>The HUD shows what is left of an order. Colours wait for the candies that are still on their way.</summary>
    internal void ShowOrder(int kind)
    {
        int at = Rules.orderNo.IndexOf(kind);
        if (at >= 0)
            Hud.ShowGoal(LevelGoal.Order(kind), Math.Max(0, Rules.orderCounts[at] - Counters.Shown(kind)));
    }

    /// <summary>A goal is met: its number goes, and after some sparks its tick shows.</summary>
    internal void Tick(LevelGoal goal)
    {
        Hud.ShowGoal(goal, 0);
        Start(rightMarkAnim(goal));
    }

    private IEnumerator<Wait> rightMarkAnim(LevelGoal goal)
    {
        SpawnEffect("checkmark", Hud.PlaceOfGoal(goal) with { Z = -1 });
        PlayClip(GamePlaySounds.checkedd);
        yield return Wait.Seconds(0.5f);
        Hud.TickGoal(goal);
        Hud.PlayGirl("Girl_Extreme_Happy");
    }
}
