using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Events.Leagues;

public sealed partial class LeagueManager
{
    /// <summary>In a smaller slot the limits are fixed ranks, not percentages.</summary>
    public const int MinimumUsersForDegrade = 15;

    private const string UpgradeKey = "League_UpgradeValue", DegradeKey = "League_DegradeValue";
    private const int DefaultUpgrade = 10, DefaultDegrade = 50;

    /// <summary>The limits of a small slot, from Bronze up.</summary>
    private static readonly (int Upgrade, int Degrade)[] s_smallSlot = [(10, 0), (7, 2), (5, 3), (3, 5), (0, 7)];

    /// <summary>The percentage of the player's slot that moves up.</summary>
    public int UpgradeValue => Percentage(UpgradeKey, DefaultUpgrade);

    /// <summary>The percentage that moves down.</summary>
    public int DegradeValue => Percentage(DegradeKey, DefaultDegrade);

    /// <summary>Stores a run's percentages, each given as "Bronze_30;Silver_25".</summary>
    public void SetUpGradeAndDeGradeValues(string up, string down)
    {
        Preferences.SetString(UpgradeKey, up);
        Preferences.SetString(DegradeKey, down);
    }

    /// <summary>The worst rank that is promoted.</summary>
    public int GetUpgradeRankValue(int players)
        => players < MinimumUsersForDegrade ? s_smallSlot[(int)CurrentLeagueType - 1].Upgrade : Math.Max(1, players * UpgradeValue / 100);

    /// <summary>The best rank that is demoted, unless it is promoted.</summary>
    public int GetDegradeRankValue(int players)
        => players < MinimumUsersForDegrade ? s_smallSlot[(int)CurrentLeagueType - 1].Degrade : Math.Max(2, players * (100 - DegradeValue) / 100);

    /// <summary>+1, 0 or -1, even where there is no league to move to.</summary>
    public int GetMove(int rank, int players) => rank <= GetUpgradeRankValue(players) ? 1 : rank >= GetDegradeRankValue(players) ? -1 : 0;

    /// <summary>Picked when it is needed, because a resumed run may correct the player's league.</summary>
    private int Percentage(string key, int otherwise)
    {
        string? item = Preferences.GetString(key).Split(';').LastOrDefault(item => item.Contains($"{CurrentLeagueType}", StringComparison.Ordinal));
        return ExtentionMenthods.TryParseInt(item?.Split('_').ElementAtOrDefault(1), otherwise);
    }
}
