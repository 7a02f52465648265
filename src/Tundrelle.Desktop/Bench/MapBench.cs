using System.Diagnostics;
using Tundrelle.Engine;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Desktop.Bench;

/// <summary>Measures the map of a game that stands on its main menu: the first opening, and flings across a whole page.</summary>
internal sealed class MapBench(FrameTimer timer, World world)
{
    private const float MenuSeconds = 2;
    private const float LongestEntry = 10;
    private const int SettleSeconds = 5;
    private const float FlingSeconds = 3;

    /// <param name="Allocated">Bytes, on the game's thread.</param>
    public readonly record struct Pass(FrameTime[] Frames, long Allocated);

    private static EpisodeScrollManager Map => EpisodeScrollManager.Instance!;

    private bool IsEntering => world.FindComponent<EpisodeScreenManager>()?.isNormalFlowRunning == true;

    /// <summary>Presses Play and runs the steps of the entry back to back, so that its fixed waits take no time.</summary>
    /// <returns>Milliseconds until the map is on the screen; null if Play did not lead there.</returns>
    public double? Enter()
    {
        timer.DrawFor(world, MenuSeconds);
        long start = Stopwatch.GetTimestamp();
        world.FindComponent<MainScene>()!.OnPlayButtonPressed();
        if (!world.RunUntil(() => IsEntering, LongestEntry) || !world.RunUntil(() => !IsEntering, LongestEntry))
            return null;
        timer.Show(world);
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>Lets the popups of the entry open, and closes them.</summary>
    public void Settle()
    {
        for (int quiet = 0, tries = 0; quiet < SettleSeconds && tries < 10 * SettleSeconds; tries++)
        {
            timer.DrawFor(world, 1);
            bool isCovered = StackManager.instance.PeekScreenName() != EpisodeScreenManager.ScreenName;
            quiet = isCovered ? 0 : quiet + 1;
            if (isCovered)
                StackManager.instance.OnBackButtonPressed(true);
        }
    }

    public Pass FlingDown() => FlingTo((Map.Page - 1) * UserProfile.EpisodeContentTotalLevels + 1);

    public Pass FlingUp() => FlingTo(Map.Page * UserProfile.EpisodeContentTotalLevels);

    private Pass FlingTo(int level)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        Map.ShowLevel(level, FlingSeconds);
        var frames = timer.DrawFor(world, FlingSeconds);
        return new Pass(frames, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
