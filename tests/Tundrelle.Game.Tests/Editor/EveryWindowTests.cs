using Tundrelle.Engine.Animation;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Windows;

namespace Tundrelle.Game.Tests.Editor;

public class EveryWindowTests
{
    [Theory]
    [InlineData(OpenEditor.NewLevel)]
    [InlineData("7")]
    [InlineData("21")]
    public void Every_window_opens_by_its_buttons_changes_nothing_and_leads_back(string level)
    {
        var open = new OpenEditor(level);
        var seen = new HashSet<string> { Titles.Main };
        foreach (var tab in open.Editor.OpenedFrom(Titles.Main))
            Visit("Tabs", tab);
        open.Gui.Click($"Tabs/{Titles.Main}");

        Assert.Equal(Titles.Main, open.Editor.Window.Title);
        Assert.Equal(open.Editor.Windows.Where(IsLinked).Select(static window => window.Title).Order(), seen.Order());
        Assert.False(open.Editor.Draft.IsChanged);

        void Visit(string scope, EditorWindow window)
        {
            open.Gui.Click($"{scope}/{window.Title}");
            Assert.Same(window, open.Editor.Window);
            seen.Add(window.Title);
            foreach (var next in open.Editor.OpenedFrom(window.Title))
            {
                Visit("Open", next);
                open.Gui.Click("Back");
                Assert.Same(window, open.Editor.Window);
            }
        }

        bool IsLinked(EditorWindow window) => window.Title == Titles.Main || window.OpenedFrom.Any(seen.Contains);
    }

    [Fact]
    public void Every_row_and_tile_has_its_picture()
    {
        var open = new OpenEditor();
        foreach (var window in open.Editor.Windows)
        {
            open.Show(window.Title);
            // The first switches of a window reveal its lists.
            string[] switches = [.. open.Gui.Controls.Where(static control => control.Value == "off").Take(10).Select(static control => control.Id)];
            foreach (string id in switches.Where(open.Gui.Has))
                open.Gui.Click(id);
            Assert.DoesNotContain(open.Gui.Icons.Select(icon => (window.Title, icon.Parts)), static found => found.Parts.Any(IsMissing));
        }
        Assert.Equal("5", Assert.Single(BoardIcons.Candy(21).Texts).Text);

        static bool IsMissing(PlacedPicture part) => part.Picture == TestContent.All.Pictures.Missing;
    }
}
