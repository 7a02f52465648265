using Tundrelle.Game;
using Tundrelle.Levels;
using Tundrelle.Levels.Composing;
using Tundrelle.Levels.Layouts;
using Tundrelle.Levels.Lines;
using Tundrelle.Play.Games;
using Xunit;

namespace Tundrelle.Play.Tests.Tuning;

public sealed class TuneCommandTests : IDisposable
{
    private const string Grid = ". . . . . .\n. a . . a .\n. . . . . .\n. . . . . .\n. . . . . .\n. . . . . .";

    private readonly string _folder = Directory.CreateTempSubdirectory("levels").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Drafts_keep_the_rules_of_the_sequence()
    {
        WriteLayouts(60, static number => "fill sweets: goal candy@1:30\nfill snow: a = jelly; goal jelly\nfill nuts: a = walnut; goal walnut\n"
            + (number < 12 ? "fill clouds: a = cloud; goal cloud\nfill showers: a = cloud; goal cloud candy@1:9" : ""));

        var (_, printed) = Tune("--draft", "--levels", "241-340");

        var sources = new LevelSources(_folder);
        var lines = LevelSet.Normal.Slots.Take(240..340).Select(slot => sources.Lines(LevelSet.Normal).Of(slot)!).ToList();
        var clouds = lines.Where(static line => line.Goals.Contains("cloud")).Select(static line => int.Parse(line.Level)).ToList();
        Assert.Equal(301, clouds[0]);
        Assert.InRange(clouds.Count(static level => level is > 301 and <= 321), 10, 20);
        Assert.All(lines.Zip(lines.Skip(1)), static pair => Assert.NotEqual(pair.First.Goals, pair.Second.Goals));
        Assert.All(Enumerable.Range(0, 60), first => Assert.Distinct(lines.Skip(first).Take(41).Select(static line => line.Filling!.Split('/')[0])));
        // No layout has the elements of levels 241 and 281.
        Assert.EndsWith("! no worm", printed[0]);
    }

    [Fact]
    public void A_tuned_level_lies_in_its_band_on_other_seeds_and_a_second_run_leaves_it_alone()
    {
        WriteLayouts(1, static _ => "fill sweets: goal candy@1:~40");

        Assert.Equal("lines 1, with remarks 0", Tune("--levels", "559").Lines[^1]);
        Assert.Equal("lines 0, with remarks 0", Tune("--levels", "559").Lines[^1]);

        var (sources, slot) = (new LevelSources(_folder), LevelSet.Normal.Slots[558]);
        var level = LevelChoice.Read("tuned", 1, sources.Level(LevelSet.Normal, slot).ToString(), "tuned");
        var games = new Series(GameResult.PlayMany(level, 60, 1, jobs: 2));
        Assert.InRange(Band.Of(slot.Difficulty).Miss(games.Wins()), 0, 10);
        Assert.All([1, 2, 3], stars => Assert.NotEqual(0, games.WithStars(stars)));
    }

    [Theory]
    [InlineData("goal candy@1:40", 0)]
    [InlineData("a = moves-candy; goal candy@1:40", 0)]
    [InlineData("timed; a = time-candy; goal candy@1:40", 4)]
    public void A_generous_game_tells_the_least_limit_that_wins_it(string statements, int slack)
    {
        var recipe = Recipe.Plain(LayoutReader.Read($"layout test\n{Grid}\nfill only: {statements}", "test.layout")[0].Fillings[0], 5);
        for (ulong seed = 1; seed <= 4; seed++)
        {
            int needed = Play(200).Needed!.Value;

            Assert.NotEqual(0, Play(needed + slack).Stars);
            Assert.Equal(0, Play(needed - slack - 1).Stars);

            GameResult Play(int limit) => GameResult.Play(LevelChoice.OfRecipe(recipe with { Limit = limit }), seed, toResult: limit < 200);
        }
    }

    [Fact]
    public void Try_names_the_filling_that_cannot_be_tuned_and_writes_all()
    {
        WriteLayouts(1, static _ => "fill fair: goal candy@1:~40\nfill trivial: goal candy@1:3");
        string files = Path.Combine(_folder, "tried");

        var (exitCode, printed) = CommandLine.Run("try", "board-0", "--source", _folder, "--out", files, "--jobs", "2");

        Assert.Equal(1, exitCode);
        Assert.StartsWith("ok   board-0/fair", printed[0]);
        Assert.StartsWith("BAD  board-0/trivial", printed[1]);
        Assert.Equal(2, Directory.GetFiles(files).Select(LevelChoice.OfFile).Count());
    }

    private (int ExitCode, string[] Lines) Tune(params string[] arguments) => CommandLine.Run(["tune", "--source", _folder, "--jobs", "2", .. arguments]);

    private void WriteLayouts(int count, Func<int, string> fillings)
    {
        File.Copy(ShippedContent.All.Files.FileOf("elements")!, Path.Combine(_folder, "elements.txt"));
        File.WriteAllLines(Path.Combine(Directory.CreateDirectory(Path.Combine(_folder, "layouts")).FullName, "all.layout"),
            Enumerable.Range(0, count).Select(number => $"layout board-{number}\n{Grid}\n{fillings(number)}"));
    }
}
