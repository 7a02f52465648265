using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Screens;

/// <summary>The character at a level popup: the girl, or the level's boss in her place.</summary>
public sealed class PanelHost : Component
{
    private const float ComingSeconds = 0.35f;
    private const float Overshoot = 1.2f;

    private static readonly Vector3 s_belowRibbon = new(0, -260, 0);
    private static readonly Vector3 s_behindPanel = new(300, 0, 0);

    public SceneObject? Girl { get; set; }

    public SceneObject? Mole { get; set; }

    public SceneObject? Yeti { get; set; }

    /// <param name="boss">The objective of the level's boss; null when it has none.</param>
    public void Show(Objective? boss)
    {
        Girl?.Active = boss is null;
        Mole?.Active = boss == Objective.FirstBoss;
        Yeti?.Active = boss == Objective.SecondBoss;
    }

    /// <summary>The character comes out from behind the panel: over its ribbon, or in wide windows beside it.</summary>
    public void ComeOut(float delay)
    {
        if (!World.IsHeadless)
            Later(0, () => Move(delay));
    }

    private void Move(float delay)
    {
        foreach (var character in (SceneObject?[])[Girl, Mole, Yeti])
        {
            if (character is not { Active: true })
                continue;
            var place = character.LocalPosition;
            character.LocalPosition = place + (World.View.IsLandscape ? s_behindPanel : s_belowRibbon);
            character.MoveLocalTo(place, ComingSeconds).After(delay).Ease(Ease.OutBack, Overshoot);
        }
    }
}
