using System.Xml;
using SkiaSharp;
using Tundrelle.Content.Art;
using Tundrelle.Content.Videos;
using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Videos;
using Xunit;

namespace Tundrelle.Content.Tests.Videos;

/// <summary>From a script to the player.</summary>
public sealed class VideoTests : IDisposable
{
    private const string Script = """<video size="64 32" seconds="0.5"><picture name="ui/dot" at="0: -24 0, 0.45: 24 0 linear" /></video>""";

    private readonly string _folder = Directory.CreateTempSubdirectory("video").FullName;
    private readonly World _world = new();
    private readonly List<string> _events = [];

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_picture_moves_through_the_frames_and_a_changed_one_rebuilds_the_video()
    {
        byte[] red = Build("#f00");
        Assert.True(Pixel(red, frame: 0, x: 8).Red > 200 && Pixel(red, frame: 0, x: 56).Red < 50);
        Assert.True(Pixel(red, frame: 9, x: 8).Red < 50 && Pixel(red, frame: 9, x: 56).Red > 200);

        Assert.True(Pixel(Build("#0f0"), frame: 0, x: 8).Green > 200);
    }

    [Theory]
    [InlineData("""<picture name="ui/none" />""")]
    [InlineData("""<picture name="ui/dot" scael="2" />""")]
    [InlineData("""<picture name="ui/dot" at="1: 0 0, 0: 5 5" />""")]
    [InlineData("""<group turn="0: 1 sideways" />""")]
    public void A_fault_is_reported_with_its_line(string layer)
        => Assert.Equal(2, Assert.Throws<XmlException>(() => VideoScript.Read($"<video>\n{layer}</video>", name => name == "ui/dot")).LineNumber);

    [Fact]
    public void The_player_runs_in_unscaled_time_pauses_and_ends_once()
    {
        _world.TimeScale = 0;
        var player = Play(Build("#f00"));
        Assert.Empty(_events);
        _world.Run(0.25);
        player.Pause();
        _world.Run(1);
        Assert.Equal((0.5, 4), (player.Length, player.Frame!.Pixels.Video!.FrameIndex));

        player.Play();
        _world.Run(1);
        Assert.Equal(["prepared", "ended"], _events);
        Assert.Equal((0.5, 9), (player.Time, player.Frame.Pixels.Video.FrameIndex));
    }

    [Fact]
    public void Anything_but_a_whole_animation_fails()
    {
        byte[] video = Build("#f00");
        using var still = new SKBitmap(8, 8);
        byte[] oversized = [.. video];
        Array.Fill(oversized, byte.MaxValue, 24, 3);
        byte[]?[] files = [null, [], video[..^40], oversized, still.Encode(SKEncodedImageFormat.Webp, 80).ToArray(), still.Encode(SKEncodedImageFormat.Png, 80).ToArray()];
        foreach (byte[]? file in files)
            Play(file);
        _world.Run(1);

        Assert.Equal(files.Select(_ => "failed"), _events);
    }

    private static SKColor Pixel(byte[] video, int frame, int x)
    {
        using var codec = SKCodec.Create(new MemoryStream(video));
        using var bitmap = new SKBitmap(codec.Info);
        codec.GetPixels(codec.Info, bitmap.GetPixels(), new SKCodecOptions(frame));
        return bitmap.GetPixel(x, 16);
    }

    private VideoPlayer Play(byte[]? file)
    {
        var player = new SceneObject(_world, "video").Add<VideoPlayer>();
        player.Prepared += () => _events.Add("prepared");
        player.Ended += () => _events.Add("ended");
        player.Failed += _ => _events.Add("failed");
        player.Open(file);
        player.Play();
        return player;
    }

    private byte[] Build(string color)
    {
        string source = Path.Combine(_folder, "source"), output = Path.Combine(_folder, "output");
        Write("art/ui/dot.svg", $"""<svg xmlns="http://www.w3.org/2000/svg" width="12" height="12"><rect width="12" height="12" fill="{color}"/></svg>""");
        Write("videos/dot.xml", Script);
        Assert.Equal(0, ArtStep.Run(source, output));
        return File.ReadAllBytes(Path.Combine(output, "videos", "dot.webp"));

        void Write(string name, string text)
        {
            string path = Path.Combine(source, name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
    }
}
