using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>Places the worms, which heal either boss.</summary>
public sealed class WormsWindow() : BuriedWindow("worm")
{
    public override string Title => "Worms";

    public override IEnumerable<string> OpenedFrom => BossKind.Both.Select(static boss => boss.Title);

    public override int Order => 10;

    public override Icon Icon => Icon.Of("worms/worm_head");

    public override IEnumerable<string> Elements => ["worms"];

    protected override string Noun => "Worm";

    /// <summary>The worms are only switched off.</summary>
    public override void OnBranchReset() => Switch(isOn: false);

    protected override IEnumerable<Slot> Read(BoardObjects objects) => objects.Worms.Select(Slot.Of);

    protected override BoardObjects Write(BoardObjects objects, IEnumerable<Slot> slots) => objects with { Worms = [.. slots.Select(static slot => slot.Place!.Value)] };

    protected override void DrawBelow(Gui gui)
    {
        gui.Text("3 x 3 worm - 4 %", Tone.Faint);
        gui.Text("2 x 2 worm - 2 %", Tone.Faint);
    }
}
