namespace Tundrelle.Game.Profile.Records;

/// <summary>The player's record of one level: progress, times, and what was spent and used on it.</summary>
public sealed record LevelData
{
    /// <summary>The player's unique id.</summary>
    public string? Unique_Id { get; set; }

    public int LevelNo { get; set; }

    /// <summary>1 for levels of themes and tournaments. Follows from the level's number and is never stored.</summary>
    public int EpisodeNumber { get; set; }

    public int LevelStar { get; set; }

    /// <summary>1 when the level is unlocked.</summary>
    public int status { get; set; } = 1;

    /// <summary>The best score; 0 until the level is first won.</summary>
    public int LevelScore { get; set; }

    /// <summary>Failed attempts before the first win.</summary>
    public int LevelRetry { get; set; }

    /// <summary>The variant of the level's file that was played last.</summary>
    public string? LevelType { get; set; } = "M";

    public int RemainingMoves { get; set; }

    /// <summary>When the level was first started, in universal time; "0" until then.</summary>
    public string? StartTime { get; set; } = "0";

    /// <summary>When it was last completed, in universal time.</summary>
    public string? CompTime { get; set; } = "0";

    /// <summary>The player's id on the social network.</summary>
    public string? FB_Id { get; set; }

    public int LikeStatus { get; set; }

    /// <summary>The goals left at the end of each lost attempt, separated by ";".</summary>
    public string? RemainingObjectives { get; set; } = "0";

    public int StartSession { get; set; }
    public int EndSession { get; set; }

    public int TotalCoinsSpend { get; set; }

    /// <summary>The number of boosters used.</summary>
    public int TotalUsedBoostPower { get; set; }

    /// <summary>Wins with more than one rescue.</summary>
    public int MultipalRescue { get; set; }

    public int TotalSuccessRescue { get; set; }
    public int TotalUsedInGamePower { get; set; }

    /// <summary>The most rescues in one attempt.</summary>
    public int MaxRescueCount { get; set; }

    /// <summary>The player's coins when the record was last updated.</summary>
    public int CoinBalance { get; set; }

    public int LifeCoinSpent { get; set; }

    /// <summary>This and the next seven are "held_used": the stock at the last update and the number used on this level.</summary>
    public string? RocketPop { get; set; } = UnusedPower;
    public string? ScoopPower { get; set; } = UnusedPower;
    public string? SugarSurge { get; set; } = UnusedPower;
    public string? FreezeBlast { get; set; } = UnusedPower;
    public string? GlacierMaker { get; set; } = UnusedPower;
    public string? RainbowPower { get; set; } = UnusedPower;
    public string? PowerPopsicle { get; set; } = UnusedPower;
    public string? StripedSlushy { get; set; } = UnusedPower;

    public int FreeCoins { get; set; }
    public int FreePowers { get; set; }
    public int FreeRescue { get; set; }
    public int TotalAdSeen { get; set; }

    /// <summary>1 when the trophy tournament ran at the last start before the first win.</summary>
    public int TrophyEnabled { get; set; }
    public int TrophyStatus { get; set; }

    /// <summary>The theme or level tournament that the level belongs to; empty for a regular level.</summary>
    public string? Theme { get; set; } = "";

    private const string UnusedPower = "0_0";
}
