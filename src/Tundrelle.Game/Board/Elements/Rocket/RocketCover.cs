using Tundrelle.Game.Board.Elements.Shared.BuriedObjects;

namespace Tundrelle.Game.Board.Elements.Rocket;

/// <summary>Ordinary jelly, drawn inside the rocket's porthole so that the hull shows.</summary>
public sealed class RocketCover : BuriedCover
{
    public override string Lining => Cell.JellyLayers switch { 2 => "rocket_jelly_2", 1 => "rocket_jelly_1", _ => "" };

    public override string Front => Cell.JellyLayers switch { 2 => "rocket_jelly_2_front", 1 => "rocket_jelly_1_front", _ => "" };

    public override void Peel(in Hit hit) => Board.TakeLayer(Cell);
}
