using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

public sealed class IceCakeWindow() : RingWindow(6, 9)
{
    public override string Title => "Ice Cake";

    public override int Order => 30;

    public override Icon Icon => Icon.Of("Game-Objectives/objRinggg");

    public override IEnumerable<string> Elements => ["Ring"];

    protected override string Noun => "Ice cake";

    protected override IEnumerable<Slot> Read(BoardObjects objects) => SlotsOf(objects.Rings);

    protected override BoardObjects Write(BoardObjects objects, IEnumerable<Slot> slots) => objects with { Rings = RingsOf(slots) };
}
