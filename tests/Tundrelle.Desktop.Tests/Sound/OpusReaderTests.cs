using System.Runtime.InteropServices;
using Tundrelle.Desktop.Sound;
using Tundrelle.Engine.Sounds;
using Tundrelle.Game;

namespace Tundrelle.Desktop.Tests.Sound;

public sealed class OpusReaderTests
{
    [Theory]
    [InlineData("powerBgSound")]
    [InlineData("_girl_CartRuning")]
    public void A_loop_goes_on_without_a_gap_or_a_click(string name)
    {
        var file = OpusFile.Read(ClipNamed(name).Files[0]);
        var reader = new OpusReader(file, 1);
        short[] first = Samples(reader, file.Length);
        short[] second = Samples(reader, file.Length);

        double difference = Power(first.Zip(second, (a, b) => (double)a - b));
        Assert.InRange(difference, 0, Power(first.Select(value => (double)value)) / 1000);
        int steepest = first.Zip(first.Skip(1), (a, b) => Math.Abs(a - b)).Max();
        Assert.InRange(Math.Abs(first[^1] - second[0]), 0, steepest);
    }

    [Fact]
    public void Music_begins_with_any_section_without_a_click()
    {
        const int packet = OpusFile.Rate / 50;
        const int fade = 5 * packet;
        var clip = ClipNamed("EveningBgSound");
        var file = OpusFile.Read(clip.Files[0]);
        short[] whole = Samples(new OpusReader(file, 1), file.Length);
        Assert.Equal(0, Samples(OpusReader.Enter(file, 1, 0), packet)[0]);
        foreach (int start in clip.Sections.Skip(1).Select(static seconds => (int)(seconds * OpusFile.Rate)))
        {
            short[] samples = Samples(OpusReader.Enter(file, 1, start), OpusFile.Rate);
            Assert.Equal(0, samples[0]);
            double difference = Power(samples.Skip(fade).Zip(whole.Skip(start / packet * packet), (a, b) => (double)a - b));
            Assert.InRange(difference, 0, Power(whole.Select(static value => (double)value)) / 1000);
        }
    }

    /// <summary>The last packets of these loops are shorter than the others.</summary>
    [Theory]
    [InlineData("GameplayBgSound")]
    [InlineData("powerBgSound")]
    [InlineData("levelCompleteLoop")]
    [InlineData("christmasThemeBGSound")]
    public void A_loop_that_ends_within_a_packet_goes_on_after_its_fade(string name)
    {
        const int fade = OpusFile.Rate / 10;
        var file = OpusFile.Read(ClipNamed(name).Files[0]);
        Assert.NotEqual(0, file.Length % (OpusFile.Rate / 50));
        short[] samples = Samples(OpusReader.Enter(file, 1, 0), 2 * fade);
        int[] steps = [.. samples.Zip(samples.Skip(1), static (a, b) => Math.Abs(a - b))];
        Assert.InRange(steps[fade - 1], 0, steps[fade..].Max());
    }

    [Fact]
    public void Every_sound_lasts_as_long_as_the_index_says()
    {
        foreach (var clip in ShippedContent.All.Sounds.All)
            Assert.Equal(clip.Seconds, clip.Files.Max(file => OpusFile.Read(file).Length) / (double)OpusFile.Rate, 0.003);
    }

    [Fact]
    public void No_sound_begins_or_ends_with_a_click()
    {
        foreach (string path in ShippedContent.All.Sounds.All.SelectMany(static clip => clip.Files))
        {
            var file = OpusFile.Read(path);
            bool loops = file.Skipped > 0;
            if (loops)
                continue;
            short[] samples = Samples(new OpusReader(file, 1), file.Length);
            Assert.True(Math.Max(Math.Abs((int)samples[0]), Math.Abs((int)samples[^1])) < short.MaxValue / 100, path);
        }
    }

    private static SoundClip ClipNamed(string name) => ShippedContent.All.Sounds.Find(name)!;

    private static short[] Samples(OpusReader reader, int length) => MemoryMarshal.Cast<byte, short>(reader.Read(length).AsSpan()).ToArray();

    private static double Power(IEnumerable<double> values) => values.Average(value => value * value);
}
