using System.Text;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Tests.Cloud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Accounts;

/// <summary>The game from its own start, on a back end and a data folder of the test's choice. Its time waits for background work.</summary>
internal sealed class AccountGame
{
    public static readonly DateTime FirstDay = new(2026, 3, 10, 8, 15, 0, DateTimeKind.Utc);

    public AccountGame(IStore? store = null, BackEnd? backEnd = null, int days = 0, int? unlock = null, bool demo = false, RecordingHttp? http = null)
    {
        Now = FirstDay.AddDays(days);
        World = new(new() { Content = TestContent.All, Store = store, Clock = () => Now, Http = http, Browser = Browser });
        World.Log.Sink = Log.Add;
        KeyManager.Initialize(http is null ? "{}" : """{ "WebHost": "example.org" }""");
        Constants.showHelp = false;
        if (backEnd is not null)
            CloudLink.Use(backEnd);
        GameStart.Begin(World, new(Unlock: unlock, Demo: demo));
        Run(1);
        if (World.Find("btn-accept") is not null)
        {
            WasFirstStart = true;
            Click("btn-accept");
        }
        Run(2.5);
    }

    public World World { get; }

    public DateTime Now { get; set; }

    public bool WasFirstStart { get; }

    public RecordingBrowser Browser { get; } = new();

    public List<string> Log { get; } = [];

    public static string Top => StackManager.instance.PeekScreenName();

    /// <summary>The names and contents of all files, and the log.</summary>
    public string Everything => string.Join('\n', World.Store.List("").Select(name => $"{name}\n{Encoding.UTF8.GetString(World.Store.Read(name)!)}").Concat(Log));

    /// <summary>Like the host, it takes no step after the world has asked to end.</summary>
    public void Run(double seconds)
    {
        for (int steps = 0, waited = 0; steps < seconds * 60 && !World.WantsToEnd && !World.WantsToRestart;)
        {
            waited = World.Inbox.IsEmpty ? 0 : waited + 1;
            Assert.True(waited < Device.MostSteps, "a request was never answered");
            bool holdsTime = waited > 0 && World.TimeScale > 0;
            if (holdsTime)
                World.TimeScale = 1e-6f;
            World.Step();
            if (World.TimeScale == 1e-6f)
                World.TimeScale = 1;
            if (waited == 0)
                steps++;
            else if (waited > Inbox.AnswerSteps)
                Thread.Sleep(1);
        }
        Assert.True(World.Log.ErrorCount == 0, string.Join('\n', Log));
    }

    public AccountGame Open(string window)
    {
        World.Enter();
        StackManager.instance.SpawnUIScreen(window);
        Run(1);
        return this;
    }

    /// <summary>Clicks the frontmost button of that name.</summary>
    public AccountGame Click(params string[] buttons)
    {
        foreach (string name in buttons)
        {
            World.Input.ReportClick(World.View.ToPixel(Find(name).Position));
            Run(1.6);
            // A sheet restores the time scale that it found.
            World.TimeScale = World.Find("sheet") is null ? 1 : 0;
        }
        return this;
    }

    /// <summary>Types into the fields of the top window or the sheet, from the first on.</summary>
    public AccountGame Type(params string[] texts)
    {
        foreach (var (field, text) in Front.GetAllBelow<TextField>().Zip(texts))
        {
            field.Text = "";
            field.Focus();
            World.Input.ReportText(text);
            World.Step();
        }
        return this;
    }

    public void PressBack()
    {
        World.Input.Report(Key.Escape);
        Run(1.3);
    }

    public string TextOf(string label) => Find(label).Get<Label>()!.Text;

    public bool Shows(string name) => Front.FindBelow(name, alsoInactive: false) is not null;

    public IStore Quit()
    {
        World.Quit();
        return World.Store;
    }

    private SceneObject Front => World.Enter().Find("sheet") ?? StackManager.instance.PeekScreen() ?? World.Find(MainScene.ScreenName)!;

    private SceneObject Find(string name) => Front.FindBelow(name, alsoInactive: false) ?? throw new InvalidOperationException($"{Front.Name} shows no {name}");
}
