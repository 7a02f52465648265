using System.Diagnostics;
using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Game;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Samples;

namespace Tundrelle.Play.Benchmarks;

/// <summary>A temporary data folder of a player who has won 5,000 levels.</summary>
internal sealed class LargeProfile : IDisposable
{
    public const int Levels = 5000;

    private const int Runs = 9;
    private const int Episodes = 251;

    private readonly string _folder = Directory.CreateTempSubdirectory("profile").FullName;
    private readonly DiskStore _store;

    public LargeProfile()
    {
        _store = new DiskStore(_folder);
        var profile = Load();
        SampleProgress.WinLevels(profile, Levels);
        profile.World.Quit();
    }

    /// <summary>Starts a world on the folder and runs it until its profile is ready.</summary>
    public UserProfile Load()
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All, Store = _store });
        var profile = new SceneObject(world, nameof(UserProfile)).Add<UserProfile>();
        const int Size = UserProfile.EpisodeTotalLevels;
        profile.AllEpisodeLastLevelDetails.Clear();
        profile.AllEpisodeLastLevelDetails.AddRange(Enumerable.Range(1, Episodes).Select(static n => new EpisodeLevels(n, Size, n * Size)));
        UserProfile.TotalLevels = Episodes * Size;
        world.Step();
        return profile;
    }

    /// <summary>The median time on the calling thread. The background writer finishes between the runs.</summary>
    public double Milliseconds(Action action) => Enumerable.Range(0, Runs).Select(_ =>
    {
        _store.Flush();
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }).Order().ElementAt(Runs / 2);

    public void Dispose()
    {
        _store.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
