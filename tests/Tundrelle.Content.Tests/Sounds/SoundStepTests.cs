using Tundrelle.Content.Sounds;
using Tundrelle.Engine.Sounds;
using Xunit;

namespace Tundrelle.Content.Tests.Sounds;

/// <summary>Builds small sets of descriptions in a folder of their own.</summary>
[Collection("Console")]
public sealed class SoundStepTests : IDisposable
{
    private const string Bell = """
        instrument bell
          sine decay 250
          sine times 3 gain -12 decay 90

        """;

    private readonly string _folder = Directory.CreateTempSubdirectory("sounds").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void The_game_finds_what_was_built()
    {
        Assert.Equal("", Build(Bell + """
            sound Match+2 marimba board
              variants 3
              bell C5
            sound punch1..3 marimba board
              bell C5
              or
              bell E5 stretch 0.9
            sound Screen.punch1 marimba interface
              bell C5 stretch 0.5
            """));

        var index = SoundIndex.Load(Path.Combine(_folder, "out", "sounds", "index.tsv"));
        var match = index.Find("Match")!;
        Assert.Equal(3, match.Files.Count);
        Assert.All(index.All.SelectMany(clip => clip.Files), file => Assert.True(File.Exists(file)));
        Assert.InRange(match.Seconds, 0.2f, 0.3f);
        Assert.Equal(["Match", "Match+1", "Match+2"], Enumerable.Range(0, 3).Select(step => match.Climb(step).Name));
        Assert.Equal("Screen.punch1", index.Find("punch1", "Screen")!.Name);
        Assert.Equal(("punch2", 2), (index.Find("punch2", "Screen")!.Name, index.Find("punch2")!.Files.Count));
    }

    [Fact]
    public void A_piece_tells_where_its_sections_begin()
    {
        Assert.Equal("", Build("""
            music a
              tempo 120
              track x sine attack 20 hold note
              section A
                x C4
              section B
                x E4 | G4
              play A B A
            """));
        Assert.Equal([0, 2, 6], SoundIndex.Load(Path.Combine(_folder, "out", "sounds", "index.tsv")).Find("a")!.Sections);
    }

    [Fact]
    public void Tracks_that_play_by_chords_find_their_tones()
    {
        byte[] Play(string bars)
        {
            Assert.Equal("", Build($"""
                music a
                  tempo 120
                  track x from E3 sine attack 20 hold note
                  section A
                    chords | Am | D/F# | Dm F
                    x {bars}
                  play A
                """));
            return File.ReadAllBytes(Path.Combine(_folder, "out", "sounds", "a.0.opus"));
        }

        Assert.Equal(Play("A3 - C4, . | F#3 A3 | D4+F4 A3+C4+A4"), Play("r - 3, . | r f | 3+4 h"));
    }

    [Fact]
    public void Only_what_changed_is_made_again()
    {
        Build(Bell + "sound a marimba board\n  bell C5\nsound b marimba board\n  sine E5\nsound c marimba board\n  bell C5\n");
        var first = Built();
        Build(Bell.Replace("250", "200") + "sound a marimba board\n  bell C5\nsound b marimba board\n  sine E5  # as before\n");
        var second = Built();

        Assert.Equal(["a.0.opus", "b.0.opus", "index.tsv"], second.Keys.Order());
        Assert.NotEqual(first["a.0.opus"], second["a.0.opus"]);
        Assert.Equal(first["b.0.opus"], second["b.0.opus"]);
    }

    [Theory]
    [InlineData("sound a marimba board\n  sine F5", 2, "C D E G A")]
    [InlineData("sound a marimba board\n  sine C5 decay", 2, "no value")]
    [InlineData("sound a marimba board\n  sine C5 loud 3", 2, "no option 'loud'")]
    [InlineData("sound a marimba board\n  sine C5 at -60", 2, "never negative")]
    [InlineData("sound a marimba board\n  gong C5", 2, "'gong'")]
    [InlineData("sound a kazoo board\n  sine C5", 1, "'kazoo' is no family")]
    [InlineData("sound a marimba board", 1, "plays nothing")]
    [InlineData("sound a marimba board\n  sine C5\nsound A marimba board\n  sine C5", 3, "two sounds 'A'")]
    [InlineData("sound a marimba interface\n  sine C5 decay 300", 1, "lasts 0.")]
    [InlineData("sound a marimba board\n  sine C5 at 60", 1, "starts with silence")]
    [InlineData("sound a marimba board\n  sine hz 30 decay 300", 1, "away from its family")]
    [InlineData("music a\n  track x sine\n  section A\n    x C5 | D5 | E5\n    x x |\n  play B", 1, "no section 'B'")]
    [InlineData("music a\n  track x sine\n  section A\n    chords | Hm\n    x C5\n  play A", 4, "'Hm' is no chord")]
    [InlineData("music a\n  track x sine\n  section A\n    x 1+2\n  play A", 4, "'1+2' is no note")]
    [InlineData("music a\n  track x sine\n  track y sine\n  section A\n    x C5 | D5 | E5\n    y C4 | C4\n  play A", 1, "don't go into 3")]
    public void Faults_name_file_and_line(string text, int line, string expected)
    {
        string faults = Build(text);
        Assert.StartsWith($"{Path.Combine(_folder, "in", "sounds", "all.sound")}({line}): error: ", faults);
        Assert.Contains(expected, faults);
    }

    /// <summary>Returns the reported faults.</summary>
    private string Build(string text)
    {
        Directory.CreateDirectory(Path.Combine(_folder, "in", "sounds"));
        File.WriteAllText(Path.Combine(_folder, "in", "sounds", "all.sound"), text);
        using var errors = new StringWriter();
        var console = Console.Error;
        Console.SetError(errors);
        try
        {
            int count = SoundStep.Run(Path.Combine(_folder, "in"), Path.Combine(_folder, "out"));
            Assert.Equal(errors.ToString().Split('\n').Length - 1, count);
            return errors.ToString();
        }
        finally
        {
            Console.SetError(console);
        }
    }

    /// <summary>The built files with the time at which each was written.</summary>
    private Dictionary<string, DateTime> Built() => Directory.GetFiles(Path.Combine(_folder, "out", "sounds"))
        .ToDictionary(file => Path.GetFileName(file)!, File.GetLastWriteTimeUtc);
}
