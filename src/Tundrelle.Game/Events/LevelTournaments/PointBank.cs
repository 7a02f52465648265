using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Events.LevelTournaments;

/// <summary>Points of a league or season that a five-level run holds back until it ends. A lost level forfeits them.</summary>
/// <param name="Key">The preference of the sum; that of level N is Key_Level_N.</param>
/// <param name="Picture">Stands beside the points on the run's level markers.</param>
/// <param name="IsRunning">Whether the event that the points are for is on.</param>
/// <param name="HandOver">Plays on the map when the run has ended, and credits <see cref="Total"/>.</param>
public sealed record PointBank(string Key, [NamesContent(ContentKind.Picture)] string Picture, Func<bool> IsRunning, Func<IEnumerator<Wait>> HandOver)
{
    private const int Levels = 5;

    private sealed class Shared
    {
        public readonly List<PointBank> All = [];
    }

    /// <summary>Wins are banked instead of credited.</summary>
    public static bool IsBanking => NowPlaying.Tournament is { Levels: Levels };

    public int Total => World.Current.Preferences.GetInt(Key);

    /// <summary>The banks in the order of their hand-over. A feature adds its own in its AddTo.</summary>
    public static List<PointBank> All(World world) => world.Shared<Shared>().All;

    public int OfLevel(int level) => World.Current.Preferences.GetInt(KeyOf(level));

    /// <summary>Banks the points of a won level, in place of any that were banked for it before.</summary>
    public void Deposit(int level, int points)
    {
        World.Current.Preferences.SetInt(Key, Total - OfLevel(level) + points);
        World.Current.Preferences.SetInt(KeyOf(level), points);
    }

    public void Clear()
    {
        World.Current.Preferences.Delete(Key);
        for (int level = 1; level <= Levels; level++)
            World.Current.Preferences.Delete(KeyOf(level));
    }

    private string KeyOf(int level) => $"{Key}_Level_{level}";
}
