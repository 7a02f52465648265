using Tundrelle.Game;
using Tundrelle.Levels;
using Tundrelle.Levels.Lines;
using Tundrelle.Play.Making;
using Xunit;

namespace Tundrelle.Play.Tests.Making;

public sealed class FiguresTests : IDisposable
{
    /// <summary>The index of level 543.</summary>
    private const int Place = 542;

    private static readonly Dictionary<char, string> s_feet = new() { ['w'] = ". . . # # . . .", ['g'] = "# # . . . . # #", ['c'] = ". . . . . . . ." };

    private readonly string _folder = Directory.CreateTempSubdirectory("figures").FullName;

    public FiguresTests()
    {
        File.Copy(ShippedContent.All.Files.FileOf("elements")!, Path.Combine(_folder, "elements.txt"));
        Write("parts/all.part", "terrain shell: w is depth = 2");
        // The neighbours have the old ones.
        Write("layouts/all.layout", string.Concat(((string[])["wagon", "goblet", "chest", "w-old", "g-old", "c-old"]).Select(static name => $"layout {name}\n{GridOf(name[0])}\n")));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <param name="neighbours">
    /// How the two levels before and after one begin: with w for a wagon, g for a goblet and c for a chest. A capital marks a hand-made level.
    /// </param>
    /// <param name="due">Which of them are still to be made anew.</param>
    [Theory]
    [InlineData("wwgg", "", "chest")]
    [InlineData("gwwc", "", "chest goblet")]
    [InlineData("cwWg", "", "chest goblet")]
    [InlineData("WWcg", "", "chest goblet")]
    [InlineData("cwGG", "", "chest wagon")]
    [InlineData("wcwc", "", "chest goblet wagon")]
    [InlineData("gwwc", "2", "chest goblet wagon")]
    public void No_three_figures_in_a_row_stand_on_the_same_feet(string neighbours, string due, string free)
    {
        List<Slot> around = [.. LevelSet.Normal.Slots.Take((Place - 2)..(Place + 3))];
        var slot = around[2];
        around.RemoveAt(2);
        foreach (var (level, figure) in around.Zip(neighbours).Where(static level => char.IsUpper(level.Second)))
            Write($"level-normal/{level.FileName}.xml", FileOf(GridOf(char.ToLowerInvariant(figure))));
        Write("lines/normal.tsv", string.Concat(around.Zip(neighbours).Where(static level => char.IsLower(level.Second))
            .Select(static level => $"{level.First.Name}\t{level.Second}-old/shell\t-\t15263\t100\t-\t30\t1000,2000,3000\tMedium\t80\n")));
        var sources = new LevelSources(_folder);
        var stock = new Stock(sources);
        HashSet<Slot> wanted = [slot, .. due.Select(index => around[index - '0'])];

        var found = new Figures(stock, new Road(sources, LevelSet.Normal, stock))
            .For(new Plan(slot, Role.Mix, null, 0), new Job(slot, Place, 1, wanted, new([], [])), isNew: false);

        Assert.Equal(free.Split(' '), found.Select(static outline => outline.Name).Order());
    }

    private static string GridOf(char figure) => string.Concat(Enumerable.Repeat(". . . . . . . .\n", 6)) + s_feet[figure];

    private static string FileOf(string grid)
        => $"<Level><Block>{string.Concat(grid.Split('\n').Select(static row => $"<BlockTag>{row.Replace(' ', ',').Replace(".", "46").Replace('#', '0')}</BlockTag>"))}</Block></Level>";

    private void Write(string path, string text)
    {
        var file = new FileInfo(Path.Combine(_folder, path));
        file.Directory!.Create();
        File.WriteAllText(file.FullName, text);
    }
}
