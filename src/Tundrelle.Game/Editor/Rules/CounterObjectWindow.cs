using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>What a counter object leaves on its cell, and in which direction a big one spreads.</summary>
public sealed class CounterObjectWindow : EditorWindow
{
    private static readonly ListRow[] s_directions =
    [
        ListRows.OfCandy(1, "Horizontal", CandyIds.RedStripeAcross) with { Note = "to the left and right" },
        ListRows.OfCandy(2, "Verticle", CandyIds.RedStripeUp) with { Note = "up and down" },
    ];

    public override string Title => "CounterObj";

    public override IEnumerable<string> OpenedFrom => [Titles.Extras];

    public override int Order => 10;

    public override Icon Icon => BoardIcons.Candy(CandyIds.BlueCounter);

    public override string Hint => "What a counter object leaves, and where a big one spreads.";

    public override IEnumerable<string> Elements => ["NegBugSurprise", "dirForMegaBlast"];

    private WeightedList Spaces => field ??= new(
        this, "Counter object spaces", ListRows.Spaces,
        LevelValue.Prizes.Then(static prizes => prizes.NegativeBug, static (prizes, list) => prizes with { NegativeBug = list }))
    {
        Switch = "Counter Object Probablity",
        IsNeeded = CounterNeed.CounterObject.IsIn,
        NeededBy = "counter object",
    };

    private WeightedList Directions => field ??= new(
        this, "Big Counter Object Probablity", s_directions,
        LevelValue.Prizes.Then(static prizes => prizes.MegaBlastDirections, static (prizes, list) => prizes with { MegaBlastDirections = list }))
    {
        IsNeeded = CounterNeed.BigCounterObject.IsIn,
        NeededBy = "big counter object",
    };

    public override IEnumerable<Problem> Problems(LevelDocument level) => [.. Spaces.Problems(level), .. Directions.Problems(level)];

    public override LevelDocument LeaveOut(LevelDocument level) => Spaces.LeaveOut(Directions.LeaveOut(level));

    protected override void Draw(Gui gui)
    {
        Directions.Draw(gui);
        Spaces.Draw(gui);
    }
}
