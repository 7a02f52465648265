using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Level.Sources;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Cloud;

/// <summary>A player's profile and its cloud, without screens, after the first sync. Each member makes its world the current one.</summary>
internal sealed class Device
{
    /// <summary>More than any wait needs. Counted in steps, because a busy machine may take minutes for a few.</summary>
    public const int MostSteps = 1_000_000;

    private readonly World _world;

    /// <param name="backEnd">Null for the game's own embedded one.</param>
    /// <param name="playerId">The id that the device has stored.</param>
    public Device(BackEnd? backEnd, string? playerId = null, IStore? store = null, ulong seed = 1, DateTime? now = null)
    {
        _world = new(new() { Content = ShippedContent.All, Store = store, Seed = seed, Clock = now is { } time ? () => time : null });
        _world.Log.Sink = Log.Add;
        if (playerId is not null)
            _world.Preferences.SetString($"UserUniqueId_{backEnd!.Name}", playerId);
        if (backEnd is not null)
            CloudLink.Use(backEnd);
        DataBaseManager.instance.Begin(new SceneObject(_world, nameof(UserProfile)).Add<UserProfile>(), LevelFiles.FaultOf);
        Settle();
    }

    public List<string> Log { get; } = [];

    public World World => _world.Enter();

    public DataBaseManager Cloud => World.Shared<DataBaseManager>();

    public UserProfile Profile => Read(static () => UserProfile.instance!);

    public string Id => Read(static () => UserProfile.uniqueId);

    public int Coins => Read(static () => UserProfile.CurrencyBalance);

    public int Unlocked => Read(static () => UserProfile.lastUnlokedLevel);

    /// <summary>Score and stars of every level, as "1000*2 0*0".</summary>
    public string Results => Read(static () => string.Join(' ', UserProfile.levelDetails!.Select(level => $"{level.LevelScore}*{level.LevelStar}")));

    /// <summary>Runs until the delayed writes are out and every request is answered.</summary>
    public static void Settle(World world)
    {
        float timeScale = world.TimeScale;
        for (int quietSteps = 0, steps = 0; quietSteps < 100; quietSteps = world.Inbox.IsEmpty ? quietSteps + 1 : 0)
        {
            world.Step();
            Assert.True(++steps < MostSteps, "the cloud never came to rest");
            // The game's time stands still while a worker has a request, or a busy machine would run into the game's time-outs.
            bool waitsForWorker = !world.Inbox.IsEmpty && CloudLink.Current.BackEnd.IsRemote;
            world.TimeScale = waitsForWorker ? 0 : timeScale;
            if (waitsForWorker)
                Thread.Sleep(1);
        }
        Assert.Equal(0, world.Log.ErrorCount);
    }

    /// <summary>Leaves the game for long enough that a new session begins, and lets its requests end.</summary>
    public static void BeginSession(World world)
    {
        world.SetFocus(false);
        world.Run(121);
        world.SetFocus(true);
        Settle(world);
    }

    public void Settle() => Settle(World);

    public Device Restart(BackEnd? backEnd, DateTime? now = null)
    {
        World.Quit();
        return new(backEnd, store: World.Store, now: now);
    }

    public void Sync()
    {
        Cloud.GetUserProfileData("");
        Settle();
    }

    /// <summary>Stores and reports a win as the closing sequence and the result do.</summary>
    public void Win(int level, int score, int stars)
    {
        Profile.CreatenodeWithDefaultValue(level + 1, "");
        Cloud.ReportUnlockedLevel(level + 1);
        var record = Profile.GetLevelData(level, "")! with { LevelScore = score, LevelStar = stars };
        Profile.UpdateLevelData(record, doSaveXML: true, "");
        Cloud.UpdateUserLevelData(record);
        UserProfile.lastUnlokedLevel = Math.Max(Unlocked, level + 1);
        Settle();
    }

    public void Earn(int coins)
    {
        World.Enter();
        UserProfile.AddCurrency(coins, GoldType.Free);
    }

    /// <summary>Makes a request and waits for its one answer, which must not come inside the call.</summary>
    public T Answer<T>(Action<DataBaseManager, Action<T>> request)
    {
        List<T> answers = [];
        request(Cloud, answers.Add);
        Assert.Empty(answers);
        Settle();
        return Assert.Single(answers);
    }

    private T Read<T>(Func<T> read)
    {
        _world.Enter();
        return read();
    }
}
