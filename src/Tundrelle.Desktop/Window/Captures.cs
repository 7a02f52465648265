using System.Globalization;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine;

namespace Tundrelle.Desktop.Window;

/// <summary>Saves the requested screenshots, each at its game time.</summary>
internal sealed class Captures(Options options, Painter painter)
{
    private int _taken;

    /// <summary>Saves the screenshots that are due. To be called after each step of the world.</summary>
    public void TakeDue(World world)
    {
        while (_taken < options.ScreenshotTimes.Count && world.Time >= options.ScreenshotTimes[_taken])
            painter.Save(world, FileAt(options.ScreenshotTimes[_taken++]));
    }

    /// <summary>The program ends at the time that was asked for, or else after the last of these screenshots.</summary>
    public bool IsOver(World world)
        => options.ExitAfter is { } end ? world.Time >= end : _taken > 0 && _taken == options.ScreenshotTimes.Count;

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
