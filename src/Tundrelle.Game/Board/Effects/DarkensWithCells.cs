using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Effects;

/// <summary>A sprite that belongs to what lies in a cell but is drawn over the candy, and so over the veil. It fades as the cell darkens.</summary>
internal sealed class DarkensWithCells : Decoration, IEveryTick
{
    void IEveryTick.Tick() => Get<Sprite>()?.Alpha = 1 - BoardVeil.Opacity;
}
