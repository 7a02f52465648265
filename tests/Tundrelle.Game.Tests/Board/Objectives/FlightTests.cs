using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Board.Objectives;

public class FlightTests
{
    [Fact]
    public void What_flies_when_the_level_closes_goes_with_it()
    {
        var world = new World(new WorldOptions { Headless = false, Content = ShippedContent.All });
        var board = Moves.Board(world, "1 2 3");
        board.Flights.ToGoal(Copy(), LevelGoal.Order(0));
        board.Flights.To(Copy(), Vector3.One, seconds: 1);
        board.Flights.Follow(Copy(), static () => Vector3.One, seconds: 1);
        world.Run(0.2);
        Assert.Equal(3, Seen());

        board.Object.DestroyNow();
        Assert.Equal(0, Seen());

        SceneObject? Copy() => board.Flights.Copy("Candy_1", Vector3.Zero);

        static int Seen() => ParticleSpawner.PartiplePoolRoot.Children.Count(static copy => copy is { Active: true, Name: "Candy_1" });
    }
}
