using System.Numerics;
using SkiaSharp;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Game;

namespace Tundrelle.Desktop.Gallery;

/// <summary>Saves contact sheets of all that ships with the game: one for each set of pictures and each folder of templates.</summary>
internal sealed class GalleryJob(GameSetup setup, Painter painter, string folder)
{
    private const float ScreenSeconds = 1.5f; // by then it has slid in
    private const float ThingSeconds = .2f; // effects are gone soon
    private const float SmallThings = 1.2f;
    private static readonly Vector2 s_screen = new(360, 640);
    private static readonly Vector2 s_thing = new(240, 240);

    private PicturePage? _page;
    private byte[] _pixels = [];

    public void Run()
    {
        painter.Ground = new Microsoft.Xna.Framework.Color(ContactSheet.Ground.Red, ContactSheet.Ground.Green, ContactSheet.Ground.Blue);
        SavePictures();
        SaveTemplates();
    }

    private void SavePictures()
    {
        foreach (var set in ShippedContent.All.Pictures.All.GroupBy(picture => picture.Set))
        {
            var sheet = NewSheet(160, 160, 10);
            foreach (var picture in set)
                sheet.Add(Cut(picture, Pixels(picture.Page)), $"{picture.Name} {picture.Size.X:0}x{picture.Size.Y:0}");
            sheet.Save(Path.Combine(folder, "pictures", set.Key + ".png"));
        }
    }

    private void SaveTemplates()
    {
        foreach (var group in ShippedContent.All.Templates.Paths.Order().GroupBy(path => Path.GetDirectoryName(path) ?? ""))
        {
            var screens = NewSheet((int)s_screen.X, (int)s_screen.Y, 5);
            var things = NewSheet((int)s_thing.X, (int)s_thing.Y, 8);
            foreach (string path in group)
            {
                bool isScreen = Show(path, out var picture);
                (isScreen ? screens : things).Add(picture, Path.GetFileName(path));
            }
            string name = group.Key.Length == 0 ? "templates" : group.Key.Replace(Path.DirectorySeparatorChar, '-');
            screens.Save(Path.Combine(folder, "templates", $"{name}-screens.png"));
            things.Save(Path.Combine(folder, "templates", $"{name}.png"));
        }
    }

    private ContactSheet NewSheet(int width, int height, int columns) => new(setup.Fonts.Main(heavy: false).Typeface, width, height, columns);

    private byte[] Pixels(PicturePage page)
    {
        if (_page != page)
            (_page, _pixels) = (page, page.ReadPixels());
        return _pixels;
    }

    private static unsafe SKImage Cut(Picture picture, byte[] page)
    {
        var source = picture.Source;
        int row = picture.Page.Width * 4;
        fixed (byte* start = &page[source.Y * row + source.X * 4])
            return SKImage.FromPixelCopy(new SKImageInfo(source.Width, source.Height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)start, row);
    }

    /// <summary>Shows a template alone as it looks after a moment; true when it is one for a canvas.</summary>
    private bool Show(string path, out SKImage picture)
    {
        var world = setup.NewStage(s_screen);
        var canvas = new SceneObject(world, "UICanvas");
        canvas.Add<Canvas>();
        var thing = world.Spawn(path, canvas);
        bool isScreen = thing.Rect is not null;
        if (!isScreen)
        {
            thing.SetParent(null, keepWorld: false);
            world.View.WindowSize = s_thing;
            world.View.HalfHeight = SmallThings;
        }
        world.Run(isScreen ? ScreenSeconds : ThingSeconds);
        picture = painter.Take(world);
        return isScreen;
    }
}
