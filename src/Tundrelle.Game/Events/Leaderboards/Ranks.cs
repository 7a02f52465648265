using System.Globalization;

namespace Tundrelle.Game.Events.Leaderboards;

/// <summary>The ranking of all tournaments: equal scores share a rank, and the next score ranks by its position (1, 1, 3).</summary>
public static class Ranks
{
    public const int LastWithMedal = 3;
    public const int LastWithPrize = 10;

    /// <summary>The rank of a score among the scores of all players, in any order.</summary>
    public static int Of(int score, IEnumerable<int> scores) => 1 + scores.Count(other => other > score);

    /// <summary>The players with their ranks, the highest score first. Players with equal scores keep their order.</summary>
    public static IEnumerable<(T Player, int Rank)> Sort<T>(IEnumerable<T> players, Func<T, int> scoreOf)
    {
        var (rank, scoreOfRank) = (0, 0);
        foreach (var (index, player) in players.OrderByDescending(scoreOf).Index())
        {
            if (index == 0 || scoreOf(player) != scoreOfRank)
                (rank, scoreOfRank) = (index + 1, scoreOf(player));
            yield return (player, rank);
        }
    }

    /// <summary>A rank as the boxes and labels show it: "#14".</summary>
    public static string Text(int rank) => "#" + rank.ToString(CultureInfo.InvariantCulture);
}
