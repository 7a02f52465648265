using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using Tundrelle.Aws;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Desktop.Outside;
using Tundrelle.Desktop.Sound;
using Tundrelle.Desktop.Text;
using Tundrelle.Desktop.Window;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Game;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Tutorials;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Desktop;

/// <summary>Creates the window's worlds and what they need. Slow work starts in the background while the window opens.</summary>
internal sealed class GameSetup : IDisposable
{
    /// <summary>The game cannot start without these folders.</summary>
    private static readonly string[] s_neededContent = ["art", "clips", "fonts", "levels", "templates"];

    /// <summary>The menu's first frames are the busiest, so the later screens are prepared after them.</summary>
    private static readonly TimeSpan s_menuHeadStart = TimeSpan.FromSeconds(.4);

    /// <summary>A game just closed may still be saving for this long.</summary>
    private static readonly TimeSpan s_lastSaving = TimeSpan.FromSeconds(3);

    /// <summary>The sound card and the window are closed within a tenth of it, unless a sound server no longer answers.</summary>
    private static readonly TimeSpan s_longestEnd = TimeSpan.FromSeconds(2);

    private readonly Options _options;
    private readonly string? _settings;
    private readonly SystemHttp _http = new();
    private readonly TaskCompletionSource<int> _furthest = new();

    /// <exception cref="StartException" />
    public GameSetup(Options options)
    {
        if (s_neededContent.Select(ContentRoot.File).FirstOrDefault(static folder => !Directory.Exists(folder)) is { } missing)
            throw new StartException($"{missing} is missing. Please build or install the game again.");
        _options = options;
        _settings = options.SettingsFile is { } settings ? ReadSettings(settings) : null;
        // A verified path is empty if the folder does not exist, which would put the player's files into the working directory.
        DataFolder = options.DataFolder ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Tundrelle");
        Store = OpenStore(DataFolder);
        // These begin now, because no thread can start while the window loads its libraries.
        Task.Run(WarmUp.Text);
        Task.Run(WarmUp.MainScene);
    }

    public FontSet Fonts { get; } = new(ContentRoot.File("fonts"), SystemFonts.Find);

    public string DataFolder { get; }

    public DiskStore Store { get; }

    public SoundOutput Sound { get; } = new(SoundCard.Open);

    private StartOptions Start => new(_options.Screen, _options.Level, _options.LevelFile, _options.Language, _options.Unlock, _options.Demo)
    {
        Creator = _options.Creator,
        Editor = _options.Editor?.Text,
    };

    /// <summary>Starts the game as the command line asks, in the background while the window opens.</summary>
    public Task<World> BeginGame(Vector2 window) => Task.Run(() =>
    {
        var world = new World(Common(window) with
        {
            Seed = _options.Seed ?? (ulong)DateTime.UtcNow.Ticks,
            Clock = () => DateTime.UtcNow + _options.ClockShift,
            Language = DeviceLocale.Language,
            Region = DeviceLocale.Region,
            Store = _options.IsBesideGame ? GameStart.StoreBeside(Store) : Store,
            SoundOutput = _options.IsUnattended ? null : Sound,
            Browser = _options.IsUnattended ? null : new SystemBrowser(),
            Clipboard = new SystemClipboard(),
            Http = _http,
        });
        GameStart.ReadAhead(world);
        if (_settings is not null)
            KeyManager.Initialize(_settings);
        if (!_options.IsBesideGame && new CloudSettings(KeyManager.Instance) is { UsesAws: true } cloud)
            UseAws(cloud);
        LocaleManager.OnLocaleChangedEvent += ChooseFonts;
        ChooseFonts(LocaleManager.instance.currentLocale);
        UserProfile.Loaded += () => _furthest.TrySetResult(UserProfile.lastUnlokedLevel);
        Constants.showHelp &= _options.Replay is null;
        if (_options.Lesson is { } lesson)
            Watch(world, lesson);
        else
            GameStart.Begin(world, Start);
        world.Step(); // the slowest step: screens build their content in it
        return world;
    });

    /// <summary>Prepares map and level on a spare core. Call it when the window is open.</summary>
    /// <param name="window">Its size in pixels.</param>
    public void PrepareLaterScreens(Vector2 window, Painter painter)
    {
        if (_options.IsUnattended && !_options.Bench)
            return;
        Task.Delay(s_menuHeadStart).ContinueWith(_ =>
        {
            painter.Await(PicturesInView.Of(WarmUp.Map(_furthest.Task, window)));
            WarmUp.Level();
            WarmUp.Combination();
            GC.Collect(); // this garbage would otherwise hold up the player's first map
        });
    }

    /// <summary>An empty world for previews: it saves nothing and is silent.</summary>
    public World NewStage(Vector2 window) => new(Common(window));

    /// <summary>Saves everything. From then on the program has two seconds to end, or is ended by force.</summary>
    public void Finish()
    {
        Store.Dispose();
        if (_options.IsUnattended)
            return;
        Task.Delay(s_longestEnd).ContinueWith(static _ => Process.GetCurrentProcess().Kill());
        Sound.Finish();
    }

    public void Dispose()
    {
        Store.Dispose();
        Fonts.Dispose();
        _http.Dispose();
    }

    private void Watch(World world, string lesson)
    {
        var walker = new LessonTrial(world, lesson, _options.Language).Walker;
        walker.Pause = 3;
        walker.Acting += step => Console.WriteLine(FormattableString.Invariant($"step {step} ends at {world.Time:0.0} s"));
    }

    private static DiskStore OpenStore(string folder)
    {
        try
        {
            DiskStore.RequireAccess(folder, [Preferences.FileName, .. UserProfile.DocumentFiles]);
            return OpenOnceFree(folder);
        }
        catch (FolderInUseException)
        {
            throw new StartException($"Tundrelle is already running with the data in {folder}.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new StartException($"The player's files cannot be kept in {folder}:\n{error.Message}");
        }
    }

    /// <exception cref="FolderInUseException" />
    private static DiskStore OpenOnceFree(string folder)
    {
        var watch = Stopwatch.StartNew();
        while (true)
        {
            try
            {
                return new DiskStore(folder);
            }
            catch (FolderInUseException) when (watch.Elapsed < s_lastSaving)
            {
                Thread.Sleep(50);
            }
        }
    }

    /// <summary>A method of its own, so that the AWS assemblies are loaded only when it runs.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void UseAws(CloudSettings settings) => CloudLink.Use(AwsBackEnd.Open(settings));

    private static string ReadSettings(string file)
    {
        try
        {
            return File.ReadAllText(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            throw new StartException($"The settings cannot be read: {error.Message}");
        }
    }

    private void ChooseFonts(Locale? language) => Fonts.PrefersJapanese = language?.languageLocale == "JA";

    private WorldOptions Common(Vector2 window) => new()
    {
        Headless = false,
        WindowSize = window,
        Content = ShippedContent.All,
        TextMeasure = new TextMeasure(Fonts),
    };
}
