namespace Tundrelle.Play.Journeys;

/// <summary>A window that opened on a journey, and what the player had then.</summary>
/// <param name="Level">The last unlocked level.</param>
internal sealed record WindowVisit(int Day, int Level, string Window, int Coins, int Lives)
{
    public override string ToString() => $"day {Day}\tlevel {Level}\t{Window,-28}\tcoins {Coins}\tlives {Lives}";
}
