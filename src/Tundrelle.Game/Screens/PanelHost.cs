using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Screens;

/// <summary>The character at a level popup: the girl, or the level's boss in her place.</summary>
public sealed class PanelHost : Component
{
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
}
