namespace Tundrelle.Game.Events.Leagues;

/// <summary>Preferences hold the numbers, the cloud the names.</summary>
public enum LeagueType
{
    Bronze = 1,
    Silver,
    Gold,
    Emerald,
    Ruby,
}

/// <summary>The kinds of league tournament.</summary>
public enum LeaderBoardTournaments
{
    /// <summary>Points for making special candies.</summary>
    Blast = 1,

    /// <summary>Points for stars and moves left.</summary>
    Star,

    None,
}

public static class LeagueExtensions
{
    /// <summary>The league this many steps up or down, within the five.</summary>
    public static LeagueType Moved(this LeagueType league, int steps) => (LeagueType)Math.Clamp((int)league + steps, (int)LeagueType.Bronze, (int)LeagueType.Ruby);

    /// <summary>The picture of its badge.</summary>
    public static string Picture(this LeagueType league, bool isLocked = false) => $"leagues/{(isLocked ? "locked" : "badge")}_{(int)league}";

    /// <summary>The text id of its name.</summary>
    public static string NameId(this LeagueType league) => $"txt_League{(int)league}";

    /// <summary>The picture that stands for its points.</summary>
    public static string Emblem(this LeaderBoardTournaments kind) => kind == LeaderBoardTournaments.Blast ? "leagues/blast" : "leagues/star";

    /// <summary>Null for a text that is not a league's name.</summary>
    internal static LeagueType? ReadLeague(string name) => Enum.IsDefined(typeof(LeagueType), name) ? Enum.Parse<LeagueType>(name) : null;
}
