using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>The numbers that special candies start with.</summary>
public sealed class CountersWindow : EditorWindow
{
    private const int BombCandy = 16;

    private static readonly LevelValue<int?> s_bomb = LevelValue.Counters.Then(static c => c.Bomb, static (c, count) => c with { Bomb = count });

    private static readonly Counter[] s_lists =
    [
        new("Partypack", CandyIds.PartyPack, CounterNeed.PartyPack,
            LevelValue.Counters.Then(static c => c.PartyPacks, static (c, list) => c with { PartyPacks = list })),
        new("Colour blast", CandyIds.BlueMixer, CounterNeed.ColorBlast,
            LevelValue.Counters.Then(static c => c.ColorBlasts, static (c, list) => c with { ColorBlasts = list })),
        new("Jar", CandyIds.Jar, CounterNeed.Jar, LevelValue.Counters.Then(static c => c.Jars, static (c, list) => c with { Jars = list })),
        new("Filler", CandyIds.Filler, CounterNeed.Filler,
            LevelValue.Counters.Then(static c => c.IceCreamFillers, static (c, list) => c with { IceCreamFillers = list })),
        new("Counter", CandyIds.BlueCounter, CounterNeed.CounterObject,
            LevelValue.Counters.Then(static c => c.CounterObjects, static (c, list) => c with { CounterObjects = list })),
        new("Big counter", CandyIds.BlueBigCounter, CounterNeed.BigCounterObject,
            LevelValue.Counters.Then(static c => c.BigCounterObjects, static (c, list) => c with { BigCounterObjects = list })),
    ];

    /// <summary>Those without a field, and what uses them.</summary>
    private static readonly (LevelValue<int?> Value, Func<LevelDocument, bool> IsUsed)[] s_hidden =
    [
        (LevelValue.Counters.Then(static c => c.Rock, static (c, count) => c with { Rock = count }), CounterNeed.Rock.IsIn),
        (LevelValue.Counters.Then(static c => c.NegativeBugMoves, static (c, count) => c with { NegativeBugMoves = count }), CounterNeed.NegativeBug.IsIn),
        (LevelValue.Counters.Then(static c => c.AddedTime, static (c, count) => c with { AddedTime = count }), CounterNeed.AddedTime.IsIn),
        // A party pack may open to a candy that adds moves.
        (LevelValue.Counters.Then(static c => c.AddedMoves, static (c, count) => c with { AddedMoves = count }),
            static level => CounterNeed.AddedMoves.IsIn(level) || CounterNeed.PartyPack.IsIn(level)),
    ];

    private sealed record Counter(string Label, int Candy, CounterNeed Need, LevelValue<IReadOnlyList<int>> Value);

    private sealed record Line(string Label, int Candy, CounterNeed Need, Action DrawField);

    public override string Title => "Counters";

    public override IEnumerable<string> OpenedFrom => [CandyWindow.Name];

    public override Icon Icon => BoardIcons.Candy(CandyIds.BlueCounter);

    public override string Hint => "A list has one number for each object on the board, row by row.";

    public override IEnumerable<string> Elements => ["BombCounter", .. s_lists.Select(static counter => counter.Need.Element)];

    public override LevelDocument LeaveOut(LevelDocument level)
    {
        level = s_bomb.LeaveOutUnless(CounterNeed.Bomb.IsIn, level, Draft.Original);
        level = s_hidden.Aggregate(level, (some, counter) => counter.Value.LeaveOutUnless(counter.IsUsed, some, Draft.Original));
        return s_lists.Aggregate(level, (some, counter) => counter.Value.LeaveOutUnless(counter.Need.IsIn, some, Draft.Original));
    }

    protected override void Draw(Gui gui)
    {
        const float width = 150;
        Line[] lines =
        [
            new("Bomb Counter", BombCandy, CounterNeed.Bomb, () => Field(gui, "#Count", s_bomb, Syntax.Optional(), maxLength: 2, width: 44)),
            .. s_lists.Select(list => new Line(list.Label, list.Candy, list.Need, () => Field(gui, "#Count", list.Value, Syntax.Numbers("5,8,3"), width: width))),
            new("Icebag", CandyIds.BlueIceBag, CounterNeed.Diamonds, () => Field(gui, "#Count", DiamondWindow.OnBoard, RuleSyntax.IceBags, width: width)),
        ];
        gui.Table("Counts", ["", "", "", ""], lines, static line => line.Label, line =>
        {
            gui.Picture(BoardIcons.Candy(line.Candy), 26);
            gui.Text(line.Label);
            line.DrawField();
            gui.Text(line.Need.IsIn(Level) ? "" : "not in the level: not saved", Tone.Faint);
        });
    }
}
