using System.Globalization;
using System.Text.RegularExpressions;
using Tundrelle.Desktop.Gallery;
using Tundrelle.Game.Editor;
using Tundrelle.Game.Replays;

namespace Tundrelle.Desktop;

/// <summary>What the command line asks for.</summary>
internal sealed partial record Options
{
    public const string Usage = """
        usage: Tundrelle [options]
          --screen NAME           open one screen alone, with sample data
          --level N               play a level
          --level-file PATH       play a level from a file
          --lesson NAME           watch a lesson being followed, a step every three seconds
          --replay FILE           make the moves of a recorded game and print their times
          --creator               run with the level designers' tools
          --editor NAME           edit a level, such as 12 or 25_SP: your own file, else the shipped one
          --seed S                repeat the same chance
          --size WxH              size of the window, or of those in the gallery
          --lang CODE             language, such as EN or JA; with --gallery: the windows in it, and the texts that do not fit
          --data DIR              folder for the player's files
          --settings FILE         use these settings, not settings.json in the data folder
          --clock SHIFT           shift the date, such as +3d12h or -90m (d, h, m, s)
          --unlock N              begin an empty data folder at level N
          --demo                  turn on the stand-ins for outside services
          --speed X               how fast the game's time runs
          --exit-after SECONDS    end after that much game time
          --screenshot FILE       save a picture at the end
          --screenshot-at A,B,C   save pictures at these game times too (FILE-A.png ...)
          --gallery DIR           save contact sheets of all templates and pictures, and of the first 100 levels
          --levels A-B|DIR        with --gallery: only the sheets of these levels, or of the level files in a folder
          --bench                 measure the speed of the start, the map and drawing
          --help                  print this text
          --version               print the version
        """;

    public string? Screen { get; init; }

    public int? Level { get; init; }

    public string? LevelFile { get; init; }

    /// <summary>The script of a lesson to watch.</summary>
    public string? Lesson { get; init; }

    /// <summary>The recorded game to replay; it decides the level and the seed.</summary>
    public Recording? Replay { get; init; }

    public bool Creator { get; init; }

    /// <summary>The level to edit; it implies <see cref="Creator"/>.</summary>
    public LevelName? Editor { get; init; }

    public ulong? Seed { get; init; }

    public (int Width, int Height)? Size { get; init; }

    public string? Language { get; init; }

    public string? DataFolder { get; init; }

    public string? SettingsFile { get; init; }

    /// <summary>Added to the device's clock.</summary>
    public TimeSpan ClockShift { get; init; }

    public int? Unlock { get; init; }

    public bool Demo { get; init; }

    public bool Help { get; init; }

    public bool Version { get; init; }

    public double Speed { get; init; } = 1;

    public double? ExitAfter { get; init; }

    public string? Screenshot { get; init; }

    public IReadOnlyList<double> ScreenshotTimes { get; init; } = [];

    public string? Gallery { get; init; }

    /// <summary>The levels of the gallery: a range of numbers or a folder.</summary>
    public string? Levels { get; init; }

    public bool Bench { get; init; }

    /// <summary>A scripted run: it does not pause without the focus, plays no sound and does not save the window's place.</summary>
    public bool IsUnattended => Bench || Gallery is not null || ExitAfter is not null || ScreenshotTimes.Count > 0;

    /// <summary>What is played is not the player's own game, and must not change it. Designers keep the levels that they save.</summary>
    public bool IsBesideGame => !Creator && (LevelFile is not null || Lesson is not null || Replay is not null);

    /// <exception cref="FormatException">The arguments make no sense; the message says which and why.</exception>
    public static Options Read(IReadOnlyList<string> arguments)
    {
        var options = new Options();
        for (int i = 0; i < arguments.Count; i++)
        {
            string name = arguments[i];
            if (s_switches.TryGetValue(name, out var set))
            {
                options = set(options);
                continue;
            }
            if (!s_values.TryGetValue(name, out var read))
                throw new FormatException($"{name} is no option.");
            if (++i == arguments.Count || arguments[i].StartsWith("--", StringComparison.Ordinal))
                throw new FormatException($"{name} needs a value.");
            options = read(options, arguments[i]) ?? throw new FormatException($"{name} cannot be '{arguments[i]}'.");
        }
        if (options.ScreenshotTimes.Count > 0 && options.Screenshot is null)
            throw new FormatException("--screenshot-at needs --screenshot FILE to name the pictures.");
        if (options.Levels is not null && options.Gallery is null)
            throw new FormatException("--levels needs --gallery DIR.");
        if (options.Replay is not null && arguments.Intersect(["--level", "--level-file", "--seed", "--screen"]).FirstOrDefault() is { } other)
            throw new FormatException($"--replay and {other} exclude each other.");
        if (options.Editor is not null && arguments.Intersect(["--level", "--level-file", "--screen", "--lesson", "--replay"]).FirstOrDefault() is { } start)
            throw new FormatException($"--editor and {start} exclude each other.");
        if (options.Level is not null && options.LevelFile is not null)
            throw new FormatException("--level and --level-file exclude each other.");
        return options;
    }

    private static readonly Dictionary<string, Func<Options, Options>> s_switches = new()
    {
        ["--bench"] = options => options with { Bench = true },
        ["--creator"] = options => options with { Creator = true },
        ["--demo"] = options => options with { Demo = true },
        ["--help"] = options => options with { Help = true },
        ["-h"] = options => options with { Help = true },
        ["--version"] = options => options with { Version = true },
    };

    /// <summary>How each option takes its value; null when the value makes no sense.</summary>
    private static readonly Dictionary<string, Func<Options, string, Options?>> s_values = new()
    {
        ["--screen"] = (options, value) => options with { Screen = value },
        ["--level"] = (options, value) => Whole(value) is > 0 and var level ? options with { Level = level } : null,
        ["--level-file"] = (options, value) => File.Exists(value) ? options with { LevelFile = value } : null,
        ["--editor"] = (options, value) => LevelName.Parse(value) is { } name ? options with { Editor = name, Creator = true }
            : throw new FormatException($"--editor cannot be '{value}'. {LevelName.Rule}"),
        ["--lesson"] = (options, value) => options with { Lesson = value },
        ["--replay"] = (options, value) => File.Exists(value) ? options.Replaying(value) : null,
        ["--seed"] = (options, value) => ulong.TryParse(value, out ulong seed) ? options with { Seed = seed } : null,
        ["--size"] = (options, value) => value.Split('x') is [var width, var height] && Whole(width) is >= 100 and <= 8192 and var w && Whole(height) is >= 100 and <= 8192 and var h
            ? options with { Size = (w, h) } : null,
        ["--lang"] = (options, value) => options with { Language = value },
        ["--data"] = (options, value) => string.IsNullOrWhiteSpace(value) ? null : options with { DataFolder = value },
        ["--settings"] = (options, value) => File.Exists(value) ? options with { SettingsFile = value } : null,
        ["--clock"] = (options, value) => Shift(value) is { } shift ? options with { ClockShift = shift } : null,
        ["--unlock"] = (options, value) => Whole(value) is > 0 and var level ? options with { Unlock = level } : null,
        ["--speed"] = (options, value) => Number(value) is > 0 and <= 1000 and var speed ? options with { Speed = speed } : null,
        ["--exit-after"] = (options, value) => Number(value) is >= 0 and var seconds ? options with { ExitAfter = seconds } : null,
        ["--screenshot"] = (options, value) => options with { Screenshot = value },
        ["--screenshot-at"] = (options, value) => value.Split(',').Select(Number).ToList() is var times && times.TrueForAll(time => time >= 0)
            ? options with { ScreenshotTimes = times.Select(time => time!.Value).Order().ToList() } : null,
        ["--gallery"] = (options, value) => options with { Gallery = value },
        ["--levels"] = (options, value) => Directory.Exists(value) || LevelSheets.RangeOf(value) is not null ? options with { Levels = value } : null,
    };

    private Options Replaying(string file)
    {
        var recording = Recording.Read(file);
        return this with { Replay = recording, Seed = recording.Seed, Level = recording.LevelNumber, LevelFile = recording.LevelFile(file) };
    }

    private static TimeSpan? Shift(string text)
    {
        if (ShiftFormat().Match(text) is not { Success: true } parts)
            return null;
        var shift = new TimeSpan(Part("d"), Part("h"), Part("m"), Part("s"));
        return text[0] == '-' ? -shift : shift;

        int Part(string unit) => Whole(parts.Groups[unit].Value) ?? 0;
    }

    [GeneratedRegex("^[+-]?(?=[0-9])((?<d>[0-9]{1,5})d)?((?<h>[0-9]{1,6})h)?((?<m>[0-9]{1,7})m)?((?<s>[0-9]{1,9})s)?$")]
    private static partial Regex ShiftFormat();

    private static int? Whole(string text) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int value) ? value : null;

    private static double? Number(string text)
        => double.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out double value) ? value : null;
}
