namespace Tundrelle.Game.Level.Documents;

/// <summary>When candies catch fire. The game has no such rule; the values are only preserved when a level is rewritten.</summary>
/// <param name="Condition">1 or 2.</param>
/// <param name="Matches">Null when the element is absent or empty.</param>
public sealed record FireRule(int Condition, int? Matches)
{
    private const string ConditionName = "onfireCondition";
    private const string MatchesName = "totalMatchForOnFire";

    internal static FireRule? Read(LevelSource source)
        => source.Number(ConditionName, 1, 2) is { } condition
            ? new(condition, source.Text(MatchesName) is { Length: > 0 } ? source.Number(MatchesName, 0) : null)
            : null;

    internal void Write(LevelTarget target)
    {
        target.Number(ConditionName, Condition);
        target.Number(MatchesName, Matches);
    }
}
