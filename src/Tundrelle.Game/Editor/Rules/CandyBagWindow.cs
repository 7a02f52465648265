using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>The powers that a candy bag gives when it bursts.</summary>
public sealed class CandyBagWindow : ChanceWindow<WeightedId>
{
    public override string Title => "Candybag";

    public override int Order => 50;

    public override Icon Icon => BoardIcons.Candy(CandyIds.BlueCandyBag);

    public override string Hint => "The powers that a full candy bag gives.";

    public override IEnumerable<string> Elements => ["CandyBagPower"];

    protected override WeightedList<WeightedId> Chances => field ??= new WeightedList(
        this, "Candybag powers", ListRows.Powers,
        LevelValue.Prizes.Then(static prizes => prizes.CandyBag, static (prizes, list) => prizes with { CandyBag = list }))
    {
        IsNeeded = CounterNeed.CandyBag.IsIn,
        NeededBy = "candy bag",
    };

    protected override void Draw(Gui gui)
    {
        base.Draw(gui);
        if (gui.Button("Reset", ButtonLook.Danger))
            Chances.Reset();
    }
}
