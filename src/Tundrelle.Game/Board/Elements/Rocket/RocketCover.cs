using Tundrelle.Game.Board.Elements.Bosses;

namespace Tundrelle.Game.Board.Elements.Rocket;

/// <summary>Ordinary jelly, drawn clear enough to show the rocket under it.</summary>
public sealed class RocketCover : BuriedCover
{
    public override string Lining => Cell.JellyLayers switch { 2 => "rocket_jelly_2", 1 => "rocket_jelly_1", _ => "" };

    public override void Peel(in Hit hit) => Board.TakeLayer(Cell);
}
