using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Screens.LevelStart.Goals;

/// <summary>What a level asks for, as its HUD will show it at the start.</summary>
/// <param name="Message">The text id of the line above the goals.</param>
/// <param name="Boss">The objective of the boss that fights, if there is one.</param>
/// <param name="HasBossHealth">The boss itself is the target, so rockets help against it; small yetis are not.</param>
public sealed record GoalPreview(IReadOnlyList<GoalPreview.Item> Items, string Message, Objective? Boss = null, bool HasBossHealth = false)
{
    /// <param name="Count">0 for a goal without a number.</param>
    public readonly record struct Item(LevelGoal Goal, string Picture, int Count)
    {
        public bool IsForTable => Catalogue.LookOf(Goal)?.IsForTable == true;
    }

    /// <summary>
    /// Several counts and pictures follow from the board and not from the file, so the board is built in a world of its own. That leaves
    /// the game's chance and preferences untouched.
    /// </summary>
    public static GoalPreview Of(LevelDocument level)
    {
        var game = World.Current;
        try
        {
            var scratch = new World(new WorldOptions { Content = game.Content });
            scratch.Preferences.CopyFrom(game.Preferences);
            return Of(BoardText.Build(scratch, level));
        }
        finally
        {
            game.Enter();
        }
    }

    private static GoalPreview Of(GamePlay board)
    {
        List<Item> items = [.. board.Goals.Listed.Select(static goal => new Item(goal.Goal, goal.Picture, goal.Left))];
        if (board.Goals.NeedsScore)
            items.Add(new(Objective.Score, "objScore", board.Rules.targetScore));
        return BossElement.Of(board) is { IsFighting: true } boss
            ? new(items, boss.Look.Message, boss.Objective, boss.HasHealth)
            : new(items, board.Goals.Message);
    }
}
