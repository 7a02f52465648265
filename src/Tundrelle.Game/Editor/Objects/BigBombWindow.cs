using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>Places the big bombs and sets the powers that they give.</summary>
public sealed class BigBombWindow() : RingWindow(5, 6)
{
    public override string Title => "BigBomb";

    public override int Order => 40;

    public override Icon Icon => Icon.Of("Game-Objectives/bigBombObj");

    public override IEnumerable<string> Elements => ["newRing"];

    protected override string Noun => "Big bomb";

    protected override WeightedList Powers => field ??= PowersOf(
        LevelValue.Prizes.Then(static prizes => prizes.BigBomb, static (prizes, powers) => prizes with { BigBomb = powers }));

    protected override IEnumerable<Slot> Read(BoardObjects objects) => SlotsOf(objects.BigBombs);

    protected override BoardObjects Write(BoardObjects objects, IEnumerable<Slot> slots) => objects with { BigBombs = RingsOf(slots) };
}
