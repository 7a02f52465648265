using System.Numerics;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Engine;
using Tundrelle.Game;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Desktop.Gallery;

/// <summary>Saves contact sheets of all windows in one language and both layouts, and names every text that does not fit, in any template.</summary>
internal sealed class LanguageSheets(GameSetup setup, Painter painter, string folder)
{
    private const float Moment = 1.5f;

    /// <summary>Each sheet has as many columns and rows as can still be read on one screen.</summary>
    private static readonly (string Name, Vector2 Cell, int Columns, int Rows)[] s_layouts = [("upright", new(360, 640), 6, 2), ("wide", new(640, 360), 3, 4)];

    /// <param name="size">The only window to look at; null for one in each layout.</param>
    public void Save(string language, Vector2? size)
    {
        var fit = new TextFit(setup.Fonts);
        int misfits = 0;
        var templates = ShippedContent.All.Templates.Paths.Order().ToLookup(static path => path.StartsWith(StackManager.Folder, StringComparison.Ordinal));
        foreach (var (layout, cell, columns, rows) in s_layouts)
        {
            if (size is { } asked && asked.X > asked.Y != cell.X > cell.Y)
                continue;
            var window = size ?? cell;
            foreach (var (page, paths) in templates[true].Chunk(columns * rows).Index())
            {
                var sheet = new ContactSheet(setup.Fonts.Main(heavy: false).Typeface, (int)cell.X, (int)cell.Y, columns);
                foreach (string path in paths)
                    sheet.Add(painter.Take(Stage(path)), Path.GetFileName(path));
                sheet.Save(Path.Combine(folder, $"{layout}-{page + 1:00}.png"));
            }
            foreach (string path in templates[false])
                Stage(path);

            World Stage(string path)
            {
                var world = setup.NewStage(window);
                LocaleManager.instance.ChangeLocale(LocaleManager.instance.GetLocaleFromCode(language));
                TemplateStage.Show(world, path);
                world.Run(Moment);
                foreach (string misfit in fit.MisfitsBelow(world.Root))
                {
                    Console.WriteLine($"{path}, {layout}: {misfit}");
                    misfits++;
                }
                return world;
            }
        }
        Console.WriteLine($"texts that do not fit: {misfits}");
    }
}
