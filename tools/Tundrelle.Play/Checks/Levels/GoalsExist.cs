using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>Every level has a goal, and its board can supply what the goal needs.</summary>
internal sealed class GoalsExist : ICheck
{
    /// <summary>Orders for colours, specials and pairs of specials need no element.</summary>
    private const int LastOrderWithoutObjects = OrderKind.ColorBomb;

    public IEnumerable<ContentFault> Run(GameContent content)
        => LevelsIn.Faults(LevelsIn.Of(content).Readable, static found => FaultsOf(found.Level.Document).FirstOrDefault());

    private static GamePlay BoardOf(LevelDocument level)
        => BoardText.Build(new World(new WorldOptions { Content = ShippedContent.All }), level);

    public static IEnumerable<string> FaultsOf(LevelDocument level)
    {
        var goals = level.Objectives;
        if (goals.Set.Count == 0)
            yield return "the level asks for nothing";
        if (goals.Has(Objective.Score) && goals.TargetScore is null or 0)
            yield return "the score to reach is 0";
        var board = BoardOf(level);
        if (goals.Has(Objective.Jelly) && board.Counters.jellyCounter == 0)
            yield return "there is no jelly to clear";
        if (goals.Has(Objective.Stone) && board.Counters.stoneCounter == 0)
            yield return "there are no walnuts to break";
        bool makesSpecialCandy = level.Prizes.Surprise.Any(static prize => prize.Id == (int)SpecialType.Special);
        foreach (var (kind, count) in board.Rules.orderNo.Zip(board.Rules.orderCounts))
        {
            if (kind > LastOrderWithoutObjects && Catalogue.LookOf(LevelGoal.Order(kind)) is null or { IsReachable: false })
                yield return $"nothing on the board counts for orders of kind {kind}";
            else if (kind is OrderKind.WrappedAndSpecial or OrderKind.BombAndSpecial or OrderKind.TwoSpecials && !makesSpecialCandy)
                yield return $"orders of kind {kind} need the special candy in SurprisePowerList";
            else if (count == 0)
                yield return $"an order of kind {kind} asks for none";
        }
        if (!level.Limits.DoStarsRise)
            yield return "the scores for the stars don't rise";
    }
}
