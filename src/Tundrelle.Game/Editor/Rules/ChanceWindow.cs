using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Lists;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Rules;

/// <summary>A window that edits one weighted list; most are in the Extras menu.</summary>
public abstract class ChanceWindow<T> : EditorWindow
{
    public override IEnumerable<string> OpenedFrom => [Titles.Extras];

    protected abstract WeightedList<T> Chances { get; }

    public override IEnumerable<Problem> Problems(LevelDocument level) => Chances.Problems(level);

    public override LevelDocument LeaveOut(LevelDocument level) => Chances.LeaveOut(level);

    protected override void Draw(Gui gui) => Chances.Draw(gui);
}
