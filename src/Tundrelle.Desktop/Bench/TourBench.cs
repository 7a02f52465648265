using System.Numerics;
using Tundrelle.Desktop.Gallery;
using Tundrelle.Engine;
using Tundrelle.Game;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Desktop.Bench;

/// <summary>Visits the screens beyond menu and map, each in a world of its own.</summary>
internal sealed class TourBench(FrameTimer timer, GameSetup setup, Vector2 window)
{
    private const int Level = 3;
    private const int BossLevel = 14;
    private const float LevelSeconds = 3;
    private const float WindowSeconds = .2f;

    public void PlayLevels()
    {
        foreach (int level in (ReadOnlySpan<int>)[Level, BossLevel])
            Visit(new StartOptions(Level: level));
    }

    public void Edit() => Visit(new StartOptions { Editor = $"{Level}" });

    /// <summary>Opens every window of the game.</summary>
    /// <returns>The longest frame of each, in milliseconds.</returns>
    public Dictionary<string, double> OpenWindows()
    {
        var longest = new Dictionary<string, double>();
        foreach (string path in ShippedContent.All.Templates.Paths.Where(static path => path.StartsWith(StackManager.Folder, StringComparison.Ordinal)).Order())
        {
            var world = setup.NewStage(window);
            TemplateStage.Show(world, path);
            longest.Add(Path.GetFileName(path), timer.DrawFor(world, WindowSeconds).Max(static frame => frame.All));
        }
        return longest;
    }

    private void Visit(StartOptions start)
    {
        var world = setup.NewStage(window);
        GameStart.Begin(world, start);
        timer.DrawFor(world, LevelSeconds);
    }
}
