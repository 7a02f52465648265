using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;
using Tundrelle.Content.Art;
using Tundrelle.Engine.Pictures;
using Xunit;

namespace Tundrelle.Content.Tests.Art;

public sealed class ArtStepTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("art").FullName;

    private string Source => Path.Combine(_folder, "source");

    private string Output => Path.Combine(_folder, "output");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_trimmed_picture_keeps_its_measures()
    {
        Add("board/candies/drop.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="100" height="60" data-pivot="30 45"><rect x="20" y="10" width="30" height="5" fill="#f00"/></svg>""");
        Add("board/sheet.txt", "drop: scale 2");

        var drop = Build().Find("drop")!;

        Assert.Equal("candies/drop", drop.Id);
        Assert.Equal((new Vector2(100, 60), new Vector2(0.3f, 0.25f)), (drop.Size, drop.Pivot));
        // One clear pixel stays around what is drawn: half a unit at this scale.
        Assert.Equal((new Vector2(19.5f, 9.5f), new Vector2(31, 6)), (drop.Offset, drop.DrawnSize));
        Assert.Equal((62, 12), (drop.Pixels.Width, drop.Pixels.Height));
        Assert.Equal([0, 0, 0, 0], Pixel(drop, 0, 5));
        Assert.Equal([255, 0, 0, 255], Pixel(drop, 1, 1));
        Assert.Equal([255, 0, 0, 255], Pixel(drop, 60, 10));
        Assert.Equal([0, 0, 0, 0], Pixel(drop, 61, 5));
    }

    [Fact]
    public void A_large_picture_keeps_every_row()
    {
        Add("ui/long.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="600" height="1501"><rect width="600" height="1501" fill="#f00"/><rect y="1000" width="600" height="501" fill="#00f"/></svg>""");
        var picture = Build().Find("long")!;
        Assert.All([0, 999], row => Assert.Equal([255, 0, 0, 255], Pixel(picture, 300, row)));
        Assert.All([1000, 1500], row => Assert.Equal([0, 0, 255, 255], Pixel(picture, 300, row)));
    }

    [Fact]
    public void A_gradient_keeps_every_pixel()
    {
        string gradient = """<linearGradient id="a" x1="0" y1="0" x2="1" y2="0.3"><stop stop-color="#f02" stop-opacity="0.9"/><stop offset="1" stop-color="#0fc"/></linearGradient>""";
        string svg = $"""<svg xmlns="http://www.w3.org/2000/svg" width="300" height="200">{gradient}<rect width="300" height="200" fill="url(#a)"/></svg>""";
        Add("ui/dawn.svg", svg);
        Assert.Equal(SvgPainter.Draw(Encoding.UTF8.GetBytes(svg), 1, trim: true).Pixels, MemoryMarshal.AsBytes<uint>(Pixels(Build().Find("dawn")!)).ToArray());
    }

    [Fact]
    public void A_range_in_the_name_makes_a_picture_in_each_candy_colour()
    {
        Add("../templates/styles.xml", """<styles><colors name="candy1" base="#FF0000" /><colors name="candy2" base="#00FF00" /></styles>""");
        Add("board/mixer_{1-2}.svg", Square("{base}"));
        Add("board/lid.svg", Square("{candy2.base}"));

        var pictures = Build();

        Assert.Equal([255, 0, 0, 255], Pixel(pictures.Find("mixer_1")!, 8, 8));
        Assert.Equal([0, 255, 0, 255], Pixel(pictures.Find("mixer_2")!, 8, 8));
        Assert.Equal([0, 255, 0, 255], Pixel(pictures.Find("lid")!, 8, 8));
        Assert.Throws<System.Xml.XmlException>(() => SvgPainter.Draw(Encoding.UTF8.GetBytes(Square("{glwo}")), 1, trim: true));
    }

    [Fact]
    public void Margins_come_from_the_settings()
    {
        Add("ui/left.svg", Square("#f00"));
        Add("ui/sheet.txt", "*: margins 3 4 5 6");
        Assert.Equal(new Margins(3, 4, 5, 6), Build().Find("ui/left")!.Margins);
    }

    [Fact]
    public void A_scaled_cell_fills_whole_pixels_to_its_edge()
    {
        Add("board/cell.svg", Square("#f00"));
        Add("board/sheet.txt", "cell: scale 1.65"); // 26.4 pixels

        var cell = Build().Find("cell")!;

        Assert.Equal(new Vector2(16), cell.DrawnSize);
        Assert.Equal([255, 0, 0, 255], Pixel(cell, cell.Pixels.Width - 1, cell.Pixels.Height - 1));
    }

    [Fact]
    public void A_second_name_shows_the_same_pixels()
    {
        Add("backdrops/land.svg", Square("#f00"));
        Add("backdrops/sheet.txt", "maps/sky: same land; pivot 0 16");

        var index = Build();

        var (land, sky) = (index.Find("land")!, index.Find("maps/sky")!);
        Assert.Same(land.Pixels, sky.Pixels);
        Assert.Equal(land.Size, sky.Size);
        Assert.Equal(Vector2.Zero, sky.Pivot);
    }

    [Fact]
    public void Only_changed_pictures_are_drawn_again()
    {
        Add("board/a.svg", Square("#f00"));
        Add("board/b.svg", Square("#0f0"));
        Add("ui/c.svg", Square("#00f"));
        Build();
        var (drawn, sheet) = (Drawings(), File.GetLastWriteTimeUtc(Path.Combine(Output, "art/ui/index.txt")));

        Add("board/b.svg", Square("#ff0"));
        var changed = Build();

        Assert.Equal([255, 255, 0, 255], Pixel(changed.Find("b")!, 0, 0));
        Assert.Equal([255, 0, 0, 255], Pixel(changed.Find("a")!, 0, 0));
        Assert.Equal(2, Drawings().Intersect(drawn).Count());
        Assert.Equal(3, Drawings().Length);
        Assert.Equal(sheet, File.GetLastWriteTimeUtc(Path.Combine(Output, "art/ui/index.txt")));
    }

    [Fact]
    public void Faulty_files_are_named_with_their_line_and_fail_the_build()
    {
        Add("ui/fine.svg", Square("#f00"));
        Add("ui/broken.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\">\n<g></svg>");
        Add("ui/dangling.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"9\" height=\"9\">\n\n<rect fill=\"url(#gone)\"/></svg>");
        Add("ui/slip.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"9\" height=\"9\"><rekt width=\"9\" height=\"9\"/></svg>");
        Add("ui/words.svg", "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"9\" height=\"9\"><text>no</text></svg>");
        Add("ui/sheet.txt", "fine: scale 2\nfine: scael 2\nfnie: scale 2");
        string builder = typeof(ArtStep).Assembly.Location;
        var start = new ProcessStartInfo(Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet", [builder, Source, Output]) { RedirectStandardError = true };

        using var process = Process.Start(start)!;
        string errors = process.StandardError.ReadToEnd();
        process.WaitForExit();

        Assert.Equal(1, process.ExitCode);
        Assert.Contains("broken.svg(2): error:", errors);
        Assert.Contains("dangling.svg(3): error:", errors);
        Assert.Contains("slip.svg(1): error:", errors);
        Assert.Contains("words.svg(1): error:", errors);
        Assert.Contains("sheet.txt(2): error:", errors);
        Assert.Contains("sheet.txt(3): error:", errors);
        Assert.DoesNotContain("fine.svg", errors);
    }

    private static string Square(string color)
        => $"""<svg xmlns="http://www.w3.org/2000/svg" width="16" height="16"><rect width="16" height="16" fill="{color}"/></svg>""";

    private void Add(string path, string text)
    {
        string file = Path.Combine(Source, "art", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    private PictureIndex Build()
    {
        Assert.Equal(0, ArtStep.Run(Source, Output));
        return PictureIndex.Read(Path.Combine(Output, "art"));
    }

    private string[] Drawings() => Directory.GetFiles(Path.Combine(Output + ".cache", "art"));

    private static byte[] Pixel(Picture picture, int x, int y) => BitConverter.GetBytes(Pixels(picture)[y * picture.Pixels.Width + x]);

    private static uint[] Pixels(Picture picture)
    {
        var (width, height) = (picture.Pixels.Width, picture.Pixels.Height);
        uint[] pixels = new uint[width * height];
        picture.Pixels.Unpack(row => pixels.AsSpan(row * width, width));
        return pixels;
    }
}
