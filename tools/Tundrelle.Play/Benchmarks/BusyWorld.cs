using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Routines;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Tweens;

namespace Tundrelle.Play.Benchmarks;

/// <summary>A headless world with the load of a level during a cascade: 600 objects, 100 running routines, 100 tweens.</summary>
internal static class BusyWorld
{
    private const int Objects = 600;
    private const int Routines = 100;
    private const int Tweens = 100;

    public static World Make()
    {
        var world = new World();
        var board = new SceneObject(world, "board");
        for (int i = 0; i < Objects; i++)
        {
            var thing = new SceneObject(world, $"thing {i}", board);
            var worker = thing.Add<Worker>();
            if (i < Routines)
                worker.Start(Worker.Work(i));
            else if (i < Routines + Tweens)
                thing.MoveTo(new Vector3(i, 1, 0), 1 + i % 7 * 0.1f).Ease(Ease.InOutSine).Loop(-1, LoopKind.BackAndForth);
        }
        world.Run(1);
        return world;
    }

    /// <summary>Runs that many steps.</summary>
    public static void Pass(World world, int steps)
    {
        for (int i = 0; i < steps; i++)
            world.Step();
    }

    private sealed class Worker : Component
    {
        /// <summary>Waits as the routines of a level do: most for a part of a second, some for the next frame.</summary>
        public static IEnumerator<Wait> Work(int number)
        {
            while (true)
                yield return number % 10 == 0 ? Wait.NextFrame : Wait.Seconds(0.05f + number % 20 * 0.02f);
        }
    }
}
