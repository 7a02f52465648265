using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Screens.Menu.Ornaments;

/// <summary>Moves its object behind its neighbours in a wide window.</summary>
[Dormant("no template has it")]
public sealed class MoonSortingLayer : OrientationLayout
{
    public override void Apply() => Object.GetOrAdd<OwnOrder>().Order = World.View.IsLandscape ? -1 : 0;
}
