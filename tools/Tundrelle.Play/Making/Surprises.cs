using Tundrelle.Levels.Lines;

namespace Tundrelle.Play.Making;

/// <summary>Finds what may surprise on a level.</summary>
internal sealed class Surprises(Stock stock, Road road)
{
    /// <summary>
    /// Whatever has been away longest comes first, and what is of the same kind as the task of a level two away comes last. Two specials
    /// to fire together are asked for once in an episode, and nothing returns at once.
    /// </summary>
    /// <param name="taken">The tasks of the neighbours.</param>
    /// <returns>Nothing for a level that is not to surprise.</returns>
    public List<StockedPart> For(Plan plan, Job job, TaskKinds taken)
    {
        if (plan.Surprise is null)
            return [];
        var neighbours = new Neighbourhood(plan, stock.WallsAt(plan.Slot.Known), job.Around);
        var (distances, hasPair) = Others(job.Place);
        return
        [
            .. stock.Parts.Where(MaySurprise)
                .OrderBy(part => (part.Tasks & job.Around.AskedTwoAway) != 0)
                .ThenByDescending(part => distances.GetValueOrDefault(part, int.MaxValue))
                .ThenByDescending(part => part == plan.Surprise),
        ];

        bool MaySurprise(StockedPart part) => part.IsSurprise
            && part.FirstLevel <= plan.Slot.Known
            && (part.Tasks & taken) == 0
            && !(hasPair && IsPair(part))
            && neighbours.Allows(part);
    }

    /// <summary>
    /// What surprises on the other levels: how far away each part is, and whether the episode has a pair of specials already.
    /// </summary>
    private (Dictionary<StockedPart, int> Distances, bool HasPair) Others(int place)
    {
        int episode = place / LevelSet.LevelsPerEpisode;
        var distances = new Dictionary<StockedPart, int>();
        bool hasPair = false;
        foreach (var (index, slot) in road.Set.Slots.Index())
        {
            if (index == place || road.SurpriseOf(slot) is not { } surprise)
                continue;
            distances[surprise] = Math.Min(distances.GetValueOrDefault(surprise, int.MaxValue), Math.Abs(index - place));
            hasPair |= IsPair(surprise) && index / LevelSet.LevelsPerEpisode == episode;
        }
        return (distances, hasPair);
    }

    private static bool IsPair(StockedPart part) => part.Tasks == TaskKinds.Specials;
}
