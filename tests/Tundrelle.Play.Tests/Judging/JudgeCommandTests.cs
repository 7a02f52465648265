using System.Xml.Linq;
using Xunit;

namespace Tundrelle.Play.Tests.Judging;

public sealed class JudgeCommandTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("judge").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_stopped_run_goes_on_from_its_log_and_sums_up_all_levels()
    {
        string log = Path.Combine(_folder, "log"), plot = Path.Combine(_folder, "plot.svg");
        File.WriteAllText(log, "games 1, seed 1\n101\tHard\t60\t3\t1\t2\t3\t-\tgood\n102\tMedium\t0\t0\t0\t0\t0\t-\tnever won\n103\tMedium\t7");
        string[] judge = ["judge", "--levels", "101-103", "--log", log, "--plot", plot, "--games"];

        var (exitCode, printed) = CommandLine.Run([.. judge, "1"]);

        Assert.Equal(1, exitCode);
        Assert.StartsWith("101\tHard\t60", printed[1]);
        Assert.Matches("^levels 3, in band 1, never won [12]$", printed[^1]);
        Assert.Equal(printed[3], File.ReadAllLines(log)[^1]);
        Assert.Equal(3, XDocument.Load(plot).ToString().Split("h.1").Length - 1);
        Assert.Contains("is not the log of a run with games 2", CommandLine.Run([.. judge, "2"]).Lines[0]);
    }

    [Fact]
    public void The_first_levels_are_hardly_ever_lost()
    {
        string[] printed = CommandLine.Run("judge", "--levels", "1-5", "--games", "200").Lines;

        Assert.All(printed[1..5], static line => Assert.InRange(Won(line), 94, 100));
        Assert.InRange(Won(printed[5]), 83, 100);

        static int Won(string line) => int.Parse(line.Split('\t')[2]);
    }

    [Fact]
    public void Interest_tells_a_rich_board_from_a_bare_one_and_is_read_back_from_the_log()
    {
        string[] judge = ["judge", "--levels", "28-35", "--games", "10", "--interest", "--log", Path.Combine(_folder, "log")];

        string[] printed = CommandLine.Run(judge).Lines;

        Assert.InRange(Interest(printed[1]), 0, 35);
        Assert.InRange(Interest(printed[8]), 70, 100);
        Assert.StartsWith("| 28–35 |", printed[^3]);
        Assert.Equal(printed, CommandLine.Run(judge).Lines);

        static int Interest(string line) => int.Parse(line.Split('\t')[9]);
    }
}
