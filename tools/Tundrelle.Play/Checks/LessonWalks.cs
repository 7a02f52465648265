using Tundrelle.Engine;
using Tundrelle.Game;
using Tundrelle.Game.Tutorials;

namespace Tundrelle.Play.Checks;

/// <summary>How one lesson went with the seeds from 1 up.</summary>
internal sealed record LessonWalks(string Script, int Seeds, IReadOnlyList<(int Seed, string Fault, bool Hangs)> Failed)
{
    public bool IsSound => Failed.Count == 0;

    public static LessonWalks Play(GameContent content, string script, int seeds, int jobs) => new(script, seeds,
    [
        .. Enumerable.Range(1, seeds).AsParallel().AsOrdered().WithDegreeOfParallelism(jobs)
            .Select(seed => Walk(content, script, seed)).Where(static walk => walk.Fault.Length > 0),
    ]);

    public override string ToString() => $"{Script}: {Seeds - Failed.Count} of {Seeds} reach the end" + string.Concat(
        Failed.GroupBy(static walk => walk.Fault).Select(static same => $"\n  {same.Count()} x {same.Key} (seed {same.First().Seed})"));

    private static (int Seed, string Fault, bool Hangs) Walk(GameContent content, string script, int seed)
    {
        try
        {
            var trial = new LessonTrial(new World(new WorldOptions { Content = content, Seed = (ulong)seed }), script);
            return (seed, trial.Run() ?? "", trial.Hangs);
        }
        catch (StartException error)
        {
            return (seed, error.Message, false);
        }
    }
}
