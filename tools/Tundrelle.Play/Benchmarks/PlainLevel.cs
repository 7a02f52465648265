using System.Diagnostics;
using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Play.Benchmarks;

/// <summary>A plain level of 9 x 9 candies in six colours, which never ends.</summary>
internal static class PlainLevel
{
    private const int Side = 9;
    private const int Runs = 5;

    public static LevelDocument Document { get; } = LevelDocument.FromText(
        string.Join('\n', Enumerable.Repeat(string.Join(' ', Enumerable.Repeat("?", Side)), Side))) with
    {
        Limits = new LevelLimits { Limit = int.MaxValue, Colors = 6 },
        Objectives = new LevelObjectives { Set = new HashSet<Objective> { Objective.Score }, TargetScore = int.MaxValue },
    };

    /// <summary>The board, open for the first move.</summary>
    public static GamePlay Open()
    {
        var world = new World();
        var session = GameProcess.Begin(world, Document, "plain level");
        if (!world.RunUntil(() => session.introDone))
            throw new InvalidOperationException("The level did not open.");
        return GamePlay.instance!;
    }

    /// <summary>How often a second something can be done: the median of five runs after one that only warms up.</summary>
    public static double Rate(Action action, TimeSpan runTime)
    {
        return Enumerable.Range(0, Runs + 1).Select(_ => Run()).Skip(1).Order().ElementAt(Runs / 2);

        double Run()
        {
            var clock = Stopwatch.StartNew();
            int count = 0;
            while (clock.Elapsed < runTime)
            {
                action();
                count++;
            }
            return count / clock.Elapsed.TotalSeconds;
        }
    }
}
