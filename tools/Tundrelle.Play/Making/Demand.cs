using Tundrelle.Levels.Lines;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Making;

/// <summary>What the games on a level must show for its limit to be right.</summary>
internal sealed record Demand(Difficulty Difficulty, bool IsTimed)
{
    /// <summary>A level is too short if half of its wins take fewer moves.</summary>
    private const int LeastMoves = 7;

    /// <summary>The cost of each move too many left or too few made, in points of the win rate.</summary>
    private const int PointsPerMove = 3;

    /// <summary>How much more a flaw counts than missing the aim.</summary>
    private const int FlawWeight = 10;

    /// <summary>With wins this near to what is aimed at and this far inside the band, in points, a limit needs no correction.</summary>
    private const int NearAim = 8;
    private const int SafeInBand = 5;

    public Band Band { get; init; } = Band.Of(Difficulty);

    /// <summary>Each move left over lengthens the closing sequence.</summary>
    public int MostLeft { get; init; } = 8;

    public int LeastLimit => IsTimed ? 45 : 15;

    public int MostLimit => IsTimed ? 180 : 40;

    public int Step => IsTimed ? 5 : 1;

    public static Demand Of(Slot slot, bool isTimed) => new(slot.Difficulty, isTimed) { Band = Band.Of(slot.Difficulty, slot.Name) };

    /// <summary>How far the games are from what is demanded, in points of the win rate; 0 when the limit is right.</summary>
    public double Flaw(Series games, int limit)
    {
        int left = games.Left(limit);
        int wrongMoves = Math.Max(0, left - MostLeft) + Math.Max(0, LeastMoves + left - limit);
        bool countsMoves = !IsTimed && Difficulty != Difficulty.Easy;
        return Band.Miss(games.Wins(limit)) + (countsMoves ? PointsPerMove * wrongMoves : 0);
    }

    /// <summary>Other games would hardly show wins outside the band.</summary>
    public bool IsSettled(double wins) => Math.Abs(wins - Band.Aim) <= NearAim
        && Band.Miss(wins - SafeInBand) == 0
        && Band.Miss(wins + SafeInBand) == 0;

    /// <param name="played">The limit of the games, beyond which they tell nothing.</param>
    public int BestLimit(Series games, int played) => Enumerable.Sequence(LeastLimit, Math.Max(LeastLimit, played), Step)
        .MinBy(limit => Cost(games, limit));

    /// <summary>Ranks limits: by their flaw, and then by how near they come to the aim.</summary>
    public double Cost(Series games, int limit) => FlawWeight * Flaw(games, limit) + Math.Abs(games.Wins(limit) - Band.Aim);
}
