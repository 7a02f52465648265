using System.Diagnostics;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Game;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Samples;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.Menu;

namespace Tundrelle.Desktop.Bench;

/// <summary>Measures the time from the start of the program until the main menu takes a click.</summary>
internal static class StartBench
{
    private const int Level = 5000;
    private const double LongestStart = 10;
    private const double SyncSeconds = 60;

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
    /// <returns>Seconds since the program started; null if the menu never took a click, e.g. without consent.</returns>
    public static double? Measure(FrameTimer timer, World world)
    {
        if (!world.RunUntil(() => world.FindComponent<MainScene>()?.IsIdle == true, LongestStart))
            return null;
        timer.Show(world);
        return (DateTime.UtcNow - Process.GetCurrentProcess().StartTime.ToUniversalTime()).TotalSeconds;
    }

    /// <summary>Two launches: the first consents and stores the wins, the second hands them to the cloud.</summary>
    private static void MakeProfile(string folder)
    {
        using var store = new DiskStore(folder);
        var world = Launch(store);
        GDPRController.instance.ReceiveConsent();
        GDPRController.instance.SetGDPR_Data();
        world.Run(LongestStart);
        SampleProgress.WinLevels(UserProfile.instance!, Level - 1);
        UserProfile.instance!.CreatenodeWithDefaultValue(Level, "");
        world.Quit();
        world = Launch(store);
        world.Run(SyncSeconds);
        world.Quit();
    }

    private static World Launch(IStore store)
    {
        var world = new World(new WorldOptions { Content = ShippedContent.All, Store = store, Clock = static () => DateTime.UtcNow });
        GameStart.Begin(world, new StartOptions());
        return world;
    }
}
