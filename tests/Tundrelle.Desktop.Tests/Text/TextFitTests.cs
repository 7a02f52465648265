using System.Numerics;
using Tundrelle.Desktop.Gallery;
using Tundrelle.Desktop.Text;
using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Desktop.Tests.Text;

public sealed class TextFitTests : IDisposable
{
    private readonly FontSet _fonts = new(ContentRoot.File("fonts"));

    public void Dispose() => _fonts.Dispose();

    [Theory]
    [InlineData("Play", 0, false, true)]
    [InlineData("Weiterspielen", 0, false, false)]
    [InlineData("Weiterspielen", 12, false, true)]
    [InlineData("Play on", 0, true, false)]
    public void A_text_fits_if_it_does_at_its_smallest_size(string text, float smallest, bool wraps, bool fits)
    {
        var thing = new SceneObject(new World(new WorldOptions()), "label");
        thing.Add<Rectangle>().SizeDelta = new Vector2(90, 40);
        var label = thing.Add<Label>();
        (label.Text, label.SmallestSize, label.Wraps) = (text, smallest, wraps);
        Assert.Equal(fits, !new TextFit(_fonts).MisfitsBelow(thing).Any());
    }

    [Theory]
    [InlineData(360, 640)]
    [InlineData(640, 360)]
    public void Every_text_of_the_templates_fits_in_every_language(int width, int height)
    {
        var fit = new TextFit(_fonts);
        List<string> misfits = [];
        foreach (string path in ShippedContent.All.Templates.Paths.Where(HasLabels))
        {
            var world = new World(new WorldOptions { Content = ShippedContent.All, WindowSize = new(width, height), TextMeasure = new TextMeasure(_fonts) });
            TemplateStage.Show(world, path);
            world.Run(0.1);
            foreach (var locale in LocaleManager.instance.locales)
            {
                LocaleManager.instance.ChangeLocale(locale);
                world.Step();
                misfits.AddRange(fit.MisfitsBelow(world.Root).Select(misfit => $"{locale.languageLocale} {path}: {misfit}"));
            }
        }
        Assert.True(misfits.Count == 0, string.Join('\n', misfits));
    }

    private static bool HasLabels(string path)
        => ShippedContent.All.Templates.Find(path)!.Nodes.SelectMany(static node => node.Parts).Any(static part => part.Type == typeof(Label));
}
