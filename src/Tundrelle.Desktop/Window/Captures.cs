using System.Globalization;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine;

namespace Tundrelle.Desktop.Window;

/// <summary>Saves the requested screenshots, each at its game time.</summary>
internal sealed class Captures(Options options, Painter painter)
{
    private int _taken;

    /// <summary>Called after each step: saves a screenshot if one is due. False when the program should end.</summary>
    public bool Take(World world)
    {
        while (_taken < options.ScreenshotTimes.Count && world.Time >= options.ScreenshotTimes[_taken])
            painter.Save(world, FileAt(options.ScreenshotTimes[_taken++]));
        return options.ExitAfter is { } end ? world.Time < end : _taken == 0 || _taken < options.ScreenshotTimes.Count;
    }

    /// <summary>Saves the last picture.</summary>
    public void Finish(World world)
    {
        if (options.Screenshot is { } file)
            painter.Save(world, file);
    }

    private string FileAt(double time)
    {
        string file = options.Screenshot!;
        return Path.Combine(Path.GetDirectoryName(file) ?? "",
            $"{Path.GetFileNameWithoutExtension(file)}-{time.ToString(CultureInfo.InvariantCulture)}{Path.GetExtension(file)}");
    }
}
