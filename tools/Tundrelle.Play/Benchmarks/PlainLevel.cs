using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Play.Benchmarks;

/// <summary>A plain level of 9 x 9 candies in six colours, which never ends.</summary>
internal static class PlainLevel
{
    private const int Side = 9;

    public static LevelDocument Document { get; } = LevelDocument.OfSide(Side) with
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
}
