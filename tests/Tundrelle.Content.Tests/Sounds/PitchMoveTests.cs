using Tundrelle.Content.Sounds;
using Tundrelle.Content.Sounds.Synth;
using Xunit;

namespace Tundrelle.Content.Tests.Sounds;

public sealed class PitchMoveTests
{
    [Fact]
    public void A_glide_passes_through_all_its_values()
    {
        var glide = Glide.Parse("0>4>-2");
        Assert.Equal([0, 2, 4, 1, -2], new[] { 0, 0.25f, 0.5f, 0.75f, 1 }.Select(glide.At));
        Assert.Equal(200, Glide.Hertz("100>400").Pitched(0.5f), 0.01f);
    }

    [Fact]
    public void A_scoop_swings_past_the_note_and_settles()
    {
        var move = new PitchMove { Scoop = -3 };
        float[] path = [.. Enumerable.Range(0, 31).Select(step => move.At(start: 0, step / 100f, part: 0))];
        Assert.Equal(-3, path[0]);
        Assert.InRange(path.Max(), 0.1f, 0.5f);
        Assert.InRange(path[^1], -0.01f, 0.01f);
    }

    [Fact]
    public void Only_an_unsteady_breath_changes_the_loudness()
    {
        var steady = new PitchMove { Vibrato = new Glide(1) };
        var unsteady = steady with { Waver = 0.1f };
        Assert.Equal(0, steady.DecibelsAt(start: 0, seconds: 0.05f, part: 0.5f));
        Assert.True(unsteady.DecibelsAt(start: 0, seconds: 0.05f, part: 0.5f) > 3);
    }

    [Fact]
    public void The_moves_of_an_instrument_and_of_the_line_that_plays_it_add_up()
    {
        var pipe = new Instrument([PartReader.Read(["sine", "bend", "12", "hold", "300"], new Dictionary<string, Instrument>())], "");
        var line = PartReader.Read(["pipe", "A4", "bend", "-24"], new Dictionary<string, Instrument> { ["pipe"] = pipe });
        var mix = Performer.Play(new Recipe
        {
            Name = "a",
            Family = Family.Parse("voice"),
            Kind = Kind.Parse("board"),
            Source = new SourceLine("", 0, [], IsIndented: false),
            Text = "",
            Takes = [[line]],
        }, variant: 0);
        float[] tenth = mix.Left.Slice(Mix.Frames(0.1f), Mix.Frames(0.1f)).ToArray();
        Assert.InRange(tenth.Zip(tenth.Skip(1)).Count(static pair => pair.First < 0 != pair.Second < 0), 43, 45);
    }
}
