using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Game;
using Tundrelle.Game.Samples;

namespace Tundrelle.Desktop.Gallery;

/// <summary>Saves contact sheets of all that ships with the game: one for each set of pictures and each folder of templates.</summary>
/// <param name="size">The window in which screens are shown; null for the usual one, or for the two of <see cref="LanguageSheets"/>.</param>
internal sealed class GalleryJob(GameSetup setup, Painter painter, string folder, Vector2? size)
{
    private const float SmallThings = 1.2f;

    // Seconds at which a template is looked at, until something shows: windows slide in, words and effects are soon gone.
    private static readonly float[] s_screenMoments = [1.5f, .7f];
    private static readonly float[] s_thingMoments = [.2f, .5f, .05f, 1];
    private static readonly Vector2 s_thing = new(240, 240);

    private readonly Vector2 _screen = size ?? new(360, 640);

    private bool IsWide => _screen.X > _screen.Y;

    /// <param name="levels">Saves only the sheets of these levels; see <see cref="LevelSheets.Save"/>.</param>
    /// <param name="language">Saves only the windows in this language; see <see cref="LanguageSheets"/>.</param>
    public void Run(string? levels, string? language)
    {
        painter.Ground = new Microsoft.Xna.Framework.Color(ContactSheet.Ground.Red, ContactSheet.Ground.Green, ContactSheet.Ground.Blue);
        if (language is not null)
        {
            new LanguageSheets(setup, painter, Path.Combine(folder, language)).Save(language, size);
            return;
        }
        new LevelSheets(setup, painter, Path.Combine(folder, "levels")).Save(levels ?? LevelSheets.FirstSheet);
        if (levels is not null)
            return;
        SavePictures();
        SaveTemplates();
    }

    private void SavePictures()
    {
        foreach (var set in ShippedContent.All.Pictures.All.GroupBy(picture => picture.Set))
        {
            var sheet = NewSheet(160, 160, 10);
            foreach (var picture in set)
                sheet.Add(Read(picture.Pixels), $"{picture.Name} {picture.Size.X:0}x{picture.Size.Y:0}");
            sheet.Save(Path.Combine(folder, "pictures", set.Key + ".png"));
        }
    }

    private void SaveTemplates()
    {
        foreach (var group in ShippedContent.All.Templates.Paths.Order().GroupBy(path => Path.GetDirectoryName(path) ?? ""))
        {
            var screens = IsWide ? NewSheet(640, 360, 3) : NewSheet(360, 640, 5);
            var things = NewSheet((int)s_thing.X, (int)s_thing.Y, 8);
            foreach (string path in group)
            {
                var (picture, isScreen) = FirstVisible(path);
                (isScreen ? screens : things).Add(picture, Path.GetFileName(path));
            }
            string name = group.Key.Length == 0 ? "templates" : group.Key.Replace(Path.DirectorySeparatorChar, '-');
            screens.Save(Path.Combine(folder, "templates", $"{name}-screens.png"));
            things.Save(Path.Combine(folder, "templates", $"{name}.png"));
        }
    }

    private ContactSheet NewSheet(int width, int height, int columns) => new(setup.Fonts.Main(heavy: false).Typeface, width, height, columns);

    private static SKImage Read(PicturePixels pixels)
    {
        var form = new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        uint[] copy = new uint[pixels.Width * pixels.Height];
        pixels.Unpack(row => copy.AsSpan(row * pixels.Width, pixels.Width));
        return SKImage.FromPixelCopy(form, MemoryMarshal.AsBytes<uint>(copy));
    }

    private (SKImage Picture, bool IsScreen) FirstVisible(string path)
    {
        for (int attempt = 0; ; attempt++)
        {
            var (world, isScreen) = Stage(path);
            float[] moments = isScreen ? s_screenMoments : s_thingMoments;
            world.Run(moments[attempt]);
            var picture = painter.Take(world);
            if (!IsEmpty(picture))
                return (picture, isScreen);
            if (attempt == moments.Length - 1)
            {
                world.Log.Warn($"{path} shows nothing: give it sample data in {nameof(SampleData)}");
                return (picture, isScreen);
            }
            picture.Dispose();
        }
    }

    private static bool IsEmpty(SKImage picture)
    {
        using var pixels = picture.PeekPixels();
        return pixels.GetPixelColor(0, 0) == ContactSheet.Ground && pixels.GetPixelSpan<uint>() is var all && !all.ContainsAnyExcept(all[0]);
    }

    /// <summary>A world with nothing but the template and its sample data.</summary>
    private (World World, bool IsScreen) Stage(string path)
    {
        var world = setup.NewStage(_screen);
        bool isScreen = TemplateStage.Show(world, path);
        if (!isScreen)
        {
            world.View.WindowSize = s_thing;
            world.View.HalfHeight = SmallThings;
        }
        return (world, isScreen);
    }
}
