using System.Diagnostics;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Game;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.Menu;

namespace Tundrelle.Desktop.Bench;

/// <summary>Measures the time from the start of the program until the main menu takes a click.</summary>
internal static class StartBench
{
    private const int Level = 5000;
    private const double LongestStart = 10;

    /// <summary>Starts the program anew on the data of a player at level 5,000, so that making that data is not measured.</summary>
    /// <returns>The exit code of that run.</returns>
    public static int RunWithLargeProfile(string[] arguments)
    {
        var folder = Directory.CreateTempSubdirectory("bench");
        try
        {
            MakeProfile(folder.FullName);
            string program = Environment.ProcessPath!;
            string[] assembly = Path.GetFileNameWithoutExtension(program) == "dotnet" ? [Environment.GetCommandLineArgs()[0]] : [];
            using var run = Process.Start(program, [.. assembly, .. arguments, "--data", folder.FullName]);
            run.WaitForExit();
            return run.ExitCode;
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <summary>Runs the steps of the start back to back, so that its fixed waits take no time, and draws the menu.</summary>
    /// <returns>Seconds since the program started; null when the menu never took a click, as without consent.</returns>
    public static double? Measure(World world, Painter painter)
    {
        if (!world.RunUntil(() => world.FindComponent<MainScene>()?.IsIdle == true, LongestStart))
            return null;
        painter.Prepare(world);
        painter.Show();
        return (DateTime.UtcNow - Process.GetCurrentProcess().StartTime.ToUniversalTime()).TotalSeconds;
    }

    private static void MakeProfile(string folder)
    {
        using var store = new DiskStore(folder);
        var world = new World(new WorldOptions { Content = ShippedContent.All, Store = store, Clock = static () => DateTime.UtcNow });
        GameStart.Begin(world, new StartOptions(Unlock: Level));
        GDPRController.instance.ReceiveConsent();
        GDPRController.instance.SetGDPR_Data();
        world.Run(LongestStart);
        world.Quit();
    }
}
