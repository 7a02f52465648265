using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>Every level asks for something, and what it asks for can be found on its board.</summary>
internal sealed class GoalsExist : ICheck
{
    /// <summary>Colours, pairs of specials and specials come in every game.</summary>
    private const int LastOrderWithoutObjects = OrderKind.ColorBomb;

    public IEnumerable<ContentFault> Run(GameContent content) =>
        from found in LevelsIn.Readable(content)
        from fault in FaultsOf(found.Level)
        select new ContentFault(found.File, 0, fault);

    private static IEnumerable<string> FaultsOf(LevelDocument level)
    {
        var goals = level.Objectives;
        var cells = level.Grid.Cells.SelectMany(static row => row).Select(static cell => cell.Code).ToList();
        if (goals.Set.Count == 0)
            yield return "the level asks for nothing";
        if (goals.Has(Objective.Score) && goals.TargetScore is null or 0)
            yield return "the score to reach is 0";
        if (goals.Has(Objective.Jelly) && cells.TrueForAll(static cell => cell.JellyLayers == 0))
            yield return "there is no snow to clear";
        if (goals.Has(Objective.Stone) && cells.TrueForAll(static cell => cell.StoneLayers == 0))
            yield return "there are no walnuts to break";
        foreach (var order in goals.Has(Objective.Orders) ? goals.Orders : [])
        {
            if (order.Kind > LastOrderWithoutObjects)
                yield return $"nothing on the board counts for orders of kind {order.Kind}";
            else if (order.Count == 0)
                yield return $"an order of kind {order.Kind} asks for none";
        }
        if (!(level.Limits.Stars[0] < level.Limits.Stars[1] && level.Limits.Stars[1] < level.Limits.Stars[2]))
            yield return "the scores for the stars don't rise";
    }
}
