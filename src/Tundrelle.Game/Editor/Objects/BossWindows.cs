using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>Leads to the windows of the two bosses.</summary>
public sealed class MainBossWindow : EditorWindow
{
    public const string Name = "Bosses";

    public override string Title => Name;

    public override IEnumerable<string> OpenedFrom => [Titles.Objectives];

    public override int Order => 20;

    public override Icon Icon => BossKind.Mole.Icon;

    public override string Hint => "Choose a boss to set its rockets, worms and attacks.";

    protected override void Draw(Gui gui)
    {
        foreach (var boss in BossKind.Both)
        {
            gui.Picture(boss.Icon, side: 150);
            gui.Text(boss.StateIn(Level), boss.IsIn(Level) ? Tone.Good : Tone.Faint);
        }
    }
}

/// <summary>Places the rockets, of which a level has one set whichever boss it has.</summary>
public abstract class BossWindow(BossKind boss) : BuriedWindow("rockets")
{
    public override string Title => boss.Title;

    public override IEnumerable<string> OpenedFrom => [MainBossWindow.Name];

    public override Icon Icon => boss.Icon;

    public override IEnumerable<string> Elements => Reports(Level) ? ["bears"] : [];

    protected override string Kind => "Rockets";

    protected override string Key => $"{BossKind.Mole.Title}/Slots";

    protected override string Noun => "Rocket";

    protected override Objective? Goal => Objective.Bears;

    protected override IEnumerable<string> Headers => ["Flip", "Shape"];

    public override IEnumerable<Problem> Problems(LevelDocument level) => Reports(level) ? base.Problems(level) : [];

    protected override IEnumerable<Slot> Read(BoardObjects objects) => objects.Bears.Select(Slot.Of);

    protected override BoardObjects Write(BoardObjects objects, IEnumerable<Slot> slots)
        => objects with { Bears = [.. slots.Select(static slot => new FlippableObject(slot.Place!.Value, slot.IsFlipped))] };

    protected override void DrawValues(Gui gui, int index)
    {
        DrawFlip(gui, index);
        base.DrawValues(gui, index);
    }

    /// <summary>The problems of the rockets are listed once, with the window of the level's boss.</summary>
    private bool Reports(LevelDocument level) => boss == (BossKind.Both.FirstOrDefault(some => some.IsIn(level)) ?? BossKind.Mole);
}

public sealed class MoleWindow() : BossWindow(BossKind.Mole);

public sealed class YetiWindow() : BossWindow(BossKind.Yeti);
