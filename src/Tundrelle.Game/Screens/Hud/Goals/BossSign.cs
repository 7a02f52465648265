using Tundrelle.Engine.Animation;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Screens.Hud.Goals;

/// <summary>The boss's head before the colours that hit him. He is the goal, so the tick is his, and then he reels.</summary>
public sealed class BossSign : Component
{
    private const float ComingSeconds = 0.35f;

    public Skeleton? Mole { get => field.Live(); set; }

    public Skeleton? Yeti { get => field.Live(); set; }

    public SceneObject? Check { get => field.Live(); set; }

    /// <param name="boss">The objective of the level's boss; null when the level has none.</param>
    public void Show(Objective? boss)
    {
        Object.Active = boss is not null;
        // It keeps its place in the row until the goals arrive there.
        Object.LocalScale = Vector3.Zero;
        Mole?.Object.Active = boss == Objective.FirstBoss;
        Yeti?.Object.Active = boss == Objective.SecondBoss;
        Mole?.Play("idle", loops: true);
        Yeti?.Play("idle", loops: true);
        Check?.Active = false;
    }

    public void ComeOut() => Object.ScaleTo(1, ComingSeconds).Ease(Ease.OutBack);

    public void Tick()
    {
        Check?.Active = true;
        Mole?.Play("beaten", loops: true);
        Yeti?.Play("beaten", loops: true);
    }

    public void Hop()
    {
        if (Check is { Active: true } check)
            ObjectiveSlot.Hop(check);
    }
}
