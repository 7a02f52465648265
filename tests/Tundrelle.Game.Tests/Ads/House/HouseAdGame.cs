using System.Text;
using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Ads.House;

/// <summary>A game on its menu, with a web folder that serves the shipped samples and whatever a test puts in their place.</summary>
internal sealed class HouseAdGame
{
    public const string Prefix = "https://store.example.org/details";
    public const string List = "SpotAdCsv/SpotAd_GameDetails.csv";
    public const string Settings = $$"""{ "HouseAds": { "LinkPrefix": "{{Prefix}}", "Address": "https://ads.example.org/", "Installed": "example.ambervale" } }""";

    public HouseAdGame(int session = 3, string settings = Settings, bool isDemo = false, bool hasConsent = true, IStore? store = null, bool isWindowsStore = false)
    {
        Http.Answer = Serve;
        World = new World(new WorldOptions { Content = ShippedContent.All, Store = store, Http = Http, Browser = Browser });
        KeyManager.Initialize(settings);
        Constants.showHelp = false;
        StoreEdition.IsWindowsStore = isWindowsStore;
        if (hasConsent)
        {
            GDPRController.instance.ReceiveConsent();
            GDPRController.instance.SetGDPR_Data();
        }
        World.Preferences.SetInt("SessionCount", session - 1);
        GameStart.Begin(World, new StartOptions(Demo: isDemo));
    }

    public static SpotAdController Catalogue => SpotAdController.instance;

    public static string Top => StackManager.instance.PeekScreenName();

    public World World { get; }

    public RecordingHttp Http { get; } = new();

    public RecordingBrowser Browser { get; } = new();

    /// <summary>By their path in the web folder; null for a missing one.</summary>
    public Dictionary<string, byte[]?> Files { get; } = [];

    /// <summary>The paths that were requested, with the game's time.</summary>
    public List<(string Path, double Time)> Requests { get; } = [];

    /// <summary>A line of the list. Its pictures are those of a sample title unless they are given.</summary>
    public static string Row(string id, string title, string? icon = null, string? package = null, string stamp = "1", string platform = "google")
        => $"{id},{id},{icon ?? title + ".png"},{title}_banner.jpg,,,{package ?? "example." + title},,,{platform},puzzle,,,,,,,,{stamp}";

    public HouseAdGame WithList(string parents, string children, params string[] rows) => WithCampaign("tdl", parents, children, rows);

    public HouseAdGame WithCampaign(string campaign, string parents, string children, params string[] rows)
    {
        string own = $"TDL,,,,,,example.tundrelle,{parents},{children},GOOGLE,,{campaign}";
        Files[List] = Encoding.UTF8.GetBytes(string.Join("\r\n", ["header", own, .. rows]));
        return this;
    }

    /// <summary>Runs until the menu is idle and nothing has been requested for a while.</summary>
    public HouseAdGame Settle()
    {
        World.Run(5);
        Assert.True(World.RunUntil(() => Requests.Count == 0 || World.Time > Requests[^1].Time + 3, 120));
        Assert.Equal(0, World.Log.ErrorCount);
        return this;
    }

    public HouseAdGame Restart()
    {
        World.Quit();
        var next = new HouseAdGame(store: World.Store);
        foreach (var (path, file) in Files)
            next.Files[path] = file;
        return next;
    }

    public SceneObject Open(string window)
    {
        var opened = StackManager.instance.SpawnUIScreen(window)!;
        World.Run(1.5);
        return opened;
    }

    /// <summary>Clicks a button of the top window with the pointer.</summary>
    public void Click(string name)
    {
        var button = StackManager.instance.PeekScreen()!.FindBelow(name, alsoInactive: false);
        Assert.NotNull(button);
        var pixel = World.View.ToPixel(button.Position);
        Assert.Same(button.Get<Button>(), World.Pointer.ObjectAt(pixel)?.GetAbove<Button>());
        World.Input.ReportClick(pixel);
        World.Run(1.5);
        World.RunUntil(static () => InputController.canInput, 15);
        Assert.Equal(0, World.Log.ErrorCount);
    }

    private WebAnswer Serve(WebRequest request)
    {
        string path = Uri.UnescapeDataString(request.Address.AbsolutePath[1..]);
        Requests.Add((path, World.Time));
        byte[]? file = Files.TryGetValue(path, out byte[]? given) ? given : Sample(Path.ChangeExtension(path, null));
        return new(file is null ? 404 : 200, file ?? []);
    }

    /// <summary>The shipped samples, whose icons lie in a folder of their own.</summary>
    private byte[]? Sample(string path)
        => World.Content.Files.Read("HouseAds/" + path) ?? World.Content.Files.Read("Icons/" + Path.GetFileName(path).Replace("_icon", ""));
}
