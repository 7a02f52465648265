using System.Numerics;
using SkiaSharp;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Game;
using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;

namespace Tundrelle.Desktop.Gallery;

/// <summary>Saves contact sheets of the boards with which levels begin, a hundred to a sheet.</summary>
internal sealed class LevelSheets(GameSetup setup, Painter painter, string folder)
{
    public const string FirstSheet = "1-100";

    private const int PerSheet = 100;
    private const int SheetWidth = 2000;
    private const int FewestColumns = 4;

    /// <summary>Room for the frame and for exits below the board, in cells.</summary>
    private const float Margin = 1.4f;

    /// <summary>By then the opening is over and the board is still.</summary>
    private const float Seconds = 6;

    public static (int First, int Last)? RangeOf(string text)
        => text.Split('-') is [var from, var to] && int.TryParse(from, out int first) && int.TryParse(to, out int last) && first >= 1 && first <= last ? (first, last) : null;

    /// <param name="levels">A range of the map's levels, or a folder of level files.</param>
    public void Save(string levels)
    {
        foreach (var page in Find(levels).Chunk(PerSheet))
        {
            int columns = Math.Max(FewestColumns, (int)Math.Ceiling(Math.Sqrt(page.Length)));
            int side = SheetWidth / columns;
            var sheet = new ContactSheet(setup.Fonts.Main(heavy: false).Typeface, side, side, columns);
            foreach (var (name, text) in page)
            {
                if (Picture(name, text, side) is { } picture)
                    sheet.Add(picture, name);
            }
            sheet.Save(Path.Combine(folder, $"{page[0].Name}-{page[^1].Name}.png"));
        }
    }

    private static IEnumerable<(string Name, string Text)> Find(string levels)
    {
        if (Directory.Exists(levels))
            return Directory.GetFiles(levels, "*.xml").Order(StringComparer.Ordinal).Select(static file => (Path.GetFileNameWithoutExtension(file), File.ReadAllText(file)));
        var (first, last) = RangeOf(levels)!.Value;
        var bundle = new LevelBundle(ShippedContent.All.Files, AssetBundleLoader.NormalLevels);
        return Enumerable.Range(first, last - first + 1).Select(number => (Name: $"{number}", Text: bundle.ReadText(LevelFiles.FileName(number, LevelType.Regular))!))
            .TakeWhile(static level => level.Text is not null);
    }

    /// <returns>Null if the file is not a level.</returns>
    private SKImage? Picture(string name, string text, int side)
    {
        var world = setup.NewStage(new Vector2(side));
        try
        {
            var level = LevelDocument.Read(text, name);
            world.View.HalfHeight = (Math.Max(level.Grid.Rows, level.Grid.Columns) + Margin) * GamePlay.ObjectBaseScale / 2;
            GameProcess.Begin(world, level, name);
        }
        catch (LevelDocumentException error)
        {
            world.Log.Warn(error.Message);
            return null;
        }
        world.Run(Seconds);
        return painter.Take(world);
    }
}
