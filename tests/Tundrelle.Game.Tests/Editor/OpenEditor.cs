using System.Text;
using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Storage;
using Tundrelle.Game.Editor;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Game.Tests.Editor;

/// <summary>The editor as <c>--editor NAME</c> starts it, worked through its GUI and with the pointer.</summary>
internal sealed class OpenEditor
{
    /// <summary>Nothing ships under this name, so it opens the empty level.</summary>
    public const string NewLevel = "90000";

    public const string StarProblem = "The scores for the stars don't rise";

    /// <param name="file">The text of the level's local file.</param>
    public OpenEditor(string name = NewLevel, string? file = null, string settings = "{}", IHttp? http = null, IStore? store = null, bool isSeen = false)
    {
        World = new World(new WorldOptions { Content = TestContent.All, WindowSize = new(1280, 720), Http = http, Store = store, Headless = !isSeen });
        KeyManager.Initialize(settings);
        if (file is not null)
            Put(name, file);
        GameStart.Begin(World, new StartOptions { Editor = name });
        Gui = new TestGui(World);
        Gui.Pass();
    }

    /// <summary>Opens a level as the local file of <see cref="NewLevel"/>.</summary>
    public OpenEditor(LevelDocument level) : this(NewLevel, level.Write()) { }

    public World World { get; }

    public TestGui Gui { get; }

    public GameEditor Editor => World.FindComponent<GameEditor>()!;

    public LevelDocument Level => Editor.Draft.Level;

    /// <summary>Without the one about missing star scores, which every new level has.</summary>
    public IReadOnlyList<Problem> Problems => [.. Editor.Review.Problems.Where(static problem => !problem.Text.StartsWith(StarProblem, StringComparison.Ordinal))];

    public void Show(string window)
    {
        Editor.Show(window);
        Gui.Pass();
    }

    public void Press(int row, int column)
    {
        World.Input.ReportClick(Editor.Grid.PixelOf(new(row, column)));
        Gui.Pass();
    }

    /// <summary>Clicks Save and reads the file back.</summary>
    public LevelDocument Save()
    {
        Gui.Click("Save");
        Assert.False(Editor.Draft.IsChanged, Gui.Texts);
        return LevelDocument.Read(FileOf(Editor.Name)!, Editor.Name);
    }

    public string? FileOf(string name) => World.Store.Read($"Level-{name}.xml") is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    public void Put(string name, string text) => World.Store.Write($"Level-{name}.xml", Encoding.UTF8.GetBytes(text));
}
