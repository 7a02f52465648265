using Tundrelle.Game.Board.Elements.Bird;
using Tundrelle.Game.Board.Elements.Shared.LargeObjects;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Objects;

/// <summary>Places the birds under glass.</summary>
public sealed class BirdWindow : PlacementWindow
{
    public override string Title => "Bird";

    public override IEnumerable<string> OpenedFrom => [Titles.Objectives];

    public override int Order => 50;

    public override Icon Icon => Icon.Of("Game-Objectives/objPrincess");

    public override IEnumerable<string> Elements => ["Princess", "FillPrincess", "DoubleLayer"];

    protected override string Noun => "Bird";

    protected override Objective? Goal => Objective.Princess;

    protected override IReadOnlyList<ShapeChoice> Shapes { get; } =
    [
        .. from shape in Enumerable.Range(1, Bird.Shapes)
           select new ShapeChoice($"{Bird.FootprintOf(shape, default).Positions().Count()} cells", Slot.OfShape(shape), $"{shape}"),
    ];

    protected override IEnumerable<string> Headers => ["Flip", "Shape"];

    protected override IEnumerable<Slot> Read(BoardObjects objects) => objects.Princesses.Select(Slot.Of);

    protected override BoardObjects Write(BoardObjects objects, IEnumerable<Slot> slots)
        => objects with { Princesses = [.. slots.Select(static slot => new FlippableObject(slot.Place!.Value, slot.IsFlipped))] };

    protected override Footprint FootprintOf(Placement place) => new Bird(new(place, IsFlipped: false)).Footprint;

    protected override void DrawOptions(Gui gui)
    {
        var objects = Level.Objects;
        Option("Fill Space", objects.FillPrincesses, objects with { FillPrincesses = !objects.FillPrincesses });
        Option("Objective", objects.PrincessesAreObjective, objects with { PrincessesAreObjective = !objects.PrincessesAreObjective });
        Option("Double Layer", objects.PrincessesHaveTwoLayers, objects with { PrincessesHaveTwoLayers = !objects.PrincessesHaveTwoLayers });

        void Option(string label, bool isOn, BoardObjects switched)
        {
            if (gui.Toggle(label, isOn))
                Draft.Set(level => level with { Objects = switched });
        }
    }

    protected override void DrawValues(Gui gui, int index)
    {
        DrawFlip(gui, index);
        base.DrawValues(gui, index);
    }
}
