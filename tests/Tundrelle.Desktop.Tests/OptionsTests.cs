namespace Tundrelle.Desktop.Tests;

public sealed class OptionsTests
{
    [Fact]
    public void All_options_are_read()
    {
        var options = Options.Read("--level 12 --seed 7 --size 1280x720 --lang JA --data files --speed 2.5 --exit-after 3 --screenshot a.png --screenshot-at 2,0.5".Split(' '));
        Assert.Equal((12, 7ul, (1280, 720), "JA"), (options.Level, options.Seed, options.Size, options.Language));
        Assert.Equal(("files", 2.5, 3, "a.png"), (options.DataFolder, options.Speed, options.ExitAfter, options.Screenshot));
        Assert.Equal([.5, 2], options.ScreenshotTimes);
        Assert.True(options.IsUnattended);
    }

    [Theory]
    [InlineData("+3d12h", 84)]
    [InlineData("-90m", -1.5)]
    [InlineData("2h1800s", 2.5)]
    public void The_clock_shifts_both_ways(string shift, double hours)
        => Assert.Equal(TimeSpan.FromHours(hours), Options.Read(["--clock", shift]).ClockShift);

    [Theory]
    [InlineData("--clock +3", "'+3'")]
    [InlineData("--clock +", "'+'")]
    [InlineData("--unlock 0", "'0'")]
    [InlineData("--levle 3", "--levle")]
    [InlineData("--level", "--level needs")]
    [InlineData("--level --seed 3", "--level needs")]
    [InlineData("--level 0", "'0'")]
    [InlineData("--level-file no/such/file.xml", "no/such/file.xml")]
    [InlineData("--editor ../12", "../12")]
    [InlineData("--editor Bürg", "letters A to Z")]
    [InlineData("--editor 12 --level 3", "--level")]
    [InlineData("--size 20", "'20'")]
    [InlineData("--speed fast", "'fast'")]
    [InlineData("--screenshot a.png --screenshot-at 1,x", "'1,x'")]
    [InlineData("--screenshot-at 1", "--screenshot FILE")]
    public void Wrong_arguments_are_named(string arguments, string named)
        => Assert.Contains(named, Assert.Throws<FormatException>(() => Options.Read(arguments.Split(' '))).Message);

    [Fact]
    public void The_data_folder_needs_a_name() => Assert.Throws<FormatException>(static () => Options.Read(["--data", ""]));
}
