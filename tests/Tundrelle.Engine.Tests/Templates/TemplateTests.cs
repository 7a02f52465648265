using System.Numerics;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Tests.Templates;

public sealed class TemplateTests : IDisposable
{
    private readonly TemplateFixture _templates = new();

    public void Dispose() => _templates.Dispose();

    [Fact]
    public void A_screen_is_built_whole_before_anything_on_it_begins()
    {
        _templates.Write("styles", """<styles><style name="title" top="#FF0000" heavy="false" /></styles>""");
        _templates.Write("Parts/Ok", """
            <button size="200 80"><text name="caption" anchor="fill" style="title">{caption=OK}</text></button>
            """);
        _templates.Write("Prefabs/Window", """
            <box layer="5" anchor="fill">
              <Sample count="3" place="1 2" shade="#0000FF" day="Friday" times="1, 0.5" close="#Content/btn-ok" stars="#star_1, #star_3" />
              <box name="Content" size="400 300" at="10 20 -5">
                <include from="Parts/Ok" name="btn-ok" anchor="bottom right" caption="Go" isInteractable="false" />
                <each star="1-3"><box name="star_{star}" active="false" /></each>
              </box>
            </box>
            """);
        var parent = new SceneObject(_templates.World, "parent").Add<Rectangle>();
        parent.Size = new Vector2(640, 960);

        var window = _templates.World.Spawn("prefabs/window", parent.Object);

        Assert.Empty(_templates.Library.Find("Prefabs/Window")!.Faults);
        Assert.Equal("Window(Clone)", window.Name);
        Assert.Equal(new Vector2(640, 960), window.Rect!.Size);
        var sample = window.Get<Sample>()!;
        Assert.Equal(["created with 3, 2 stars"], sample.Notes);
        Assert.Equal((new Vector3(1, 2, 0), new Tint(0, 0, 1), DayOfWeek.Friday), (sample.Place, sample.Shade, sample.Day));
        Assert.Equal([1, 0.5f], sample.Times);
        var ok = window.Find("Content/btn-ok")!;
        Assert.Equal(new Vector3(200, -150, 0), ok.LocalPosition);
        Assert.Equal(5, ok.Layer);
        Assert.Same(ok.Get<Button>(), sample.Close);
        Assert.False(sample.Close!.IsInteractable);
        var caption = ok.Find<Label>("caption")!;
        Assert.Equal(("Go", new Tint(1, 0, 0)), (caption.Text, caption.Style.Top));
        Assert.Same(window.Find("Content/star_3"), sample.Stars[1]);
    }

    [Fact]
    public void A_node_takes_its_other_place_in_wide_windows_and_comes_back()
    {
        _templates.Write("Window", """
            <box size="100 100">
              <box name="panel" anchor="top" at="0 -20" size="40 10" wide-anchor="left" wide-at="30 0" />
            </box>
            """);
        var view = _templates.World.View;
        var panel = _templates.World.Spawn("Window").Find("panel")!;
        Assert.Equal(new Vector3(0, 30, 0), panel.LocalPosition);
        view.WindowSize = new Vector2(1280, 720);
        Assert.Equal((new Vector3(-20, 0, 0), new Vector2(40, 10)), (panel.LocalPosition, panel.Rect!.Size));
        view.WindowSize = new Vector2(720, 1280);
        Assert.Equal(new Vector3(0, 30, 0), panel.LocalPosition);
    }

    [Fact]
    public void A_node_that_only_changes_its_scale_in_wide_windows_stays_where_it_was_moved()
    {
        _templates.Write("Window", """<box size="100 100"><box name="bar" at="0 -170" wide-scale="0.5" /></box>""");
        var bar = _templates.World.Spawn("Window").Find("bar")!;
        bar.LocalPosition = new Vector3(0, 4, 0);

        _templates.World.View.WindowSize = new Vector2(1280, 720);

        Assert.Equal((new Vector3(0, 4, 0), new Vector3(0.5f)), (bar.LocalPosition, bar.LocalScale));
    }

    [Fact]
    public void A_box_that_fits_its_content_does_so_again_in_its_other_place()
    {
        _templates.Write("Window", """
            <box size="300 100">
              <row name="row" anchor="left" wide-anchor="right"><SizeFitter /><box size="40 20" /><box size="30 20" /></row>
            </box>
            """);
        var row = _templates.World.Spawn("Window").Find("row")!;
        _templates.World.Step();
        _templates.World.View.WindowSize = new Vector2(1280, 720);
        _templates.World.Step();
        Assert.Equal(new Vector2(70, 20), row.Rect!.Size);
    }

    [Fact]
    public void The_boxes_of_a_row_stay_side_by_side_when_the_window_turns()
    {
        _templates.Write("Window", """<row size="100 20"><each n="1-2"><box size="50 20" wide-size="50 20" /></each></row>""");
        var row = _templates.World.Spawn("Window");
        _templates.World.Step();
        _templates.World.View.WindowSize = new Vector2(1280, 720);
        _templates.World.Step();
        Assert.Equal([-25, 25], row.Children.Select(static box => box.LocalPosition.X));
    }

    [Fact]
    public void One_file_makes_a_family_of_templates()
    {
        _templates.Write("Candy_{1-3}", """<node tag="{n}" />""");
        Assert.Equal(["Candy_1", "Candy_2", "Candy_3"], _templates.Library.Paths);
        Assert.Equal("2", _templates.World.Spawn("Candy_2", place: new Vector3(1, 2, 3)).Tag);
    }

    [Theory]
    [InlineData("<node>\n<Nothing/></node>", 2, "there is no component Nothing")]
    [InlineData("<node>\n<Sample count='x'/></node>", 2, "whole number")]
    [InlineData("<node>\n\n<Sample close='#gone'/></node>", 3, "no such node")]
    [InlineData("<node><node name='a'/><node name='b'><node name='a'/></node>\n<Sample close='#a'/></node>", 2, "no Button")]
    [InlineData("<box>\n<text style='gone'/></box>", 2, "no text style 'gone'")]
    [InlineData("<box>\n<image picture='gone'/></box>", 2, "no picture 'gone'")]
    [InlineData("<node>\n<include from='Bad'/></node>", 2, "no template 'Bad'")]
    [InlineData("<node>\n<node size='1 1'/></node>", 2, "no such attribute")]
    [InlineData("<node>\n<node name='{who}'/></node>", 2, "nothing stands for {who}")]
    [InlineData("<node>\n</box>", 2, "")]
    public void Faults_name_file_and_line_and_the_rest_still_works(string xml, int line, string text)
    {
        _templates.Write("Bad", xml);
        var fault = Assert.Single(_templates.Library.Find("bad")!.Faults);
        Assert.EndsWith("Bad.xml", fault.File);
        Assert.Equal(line, fault.Line);
        Assert.Contains(text, fault.Text);

        _templates.World.Log.Sink = _ => { };
        Assert.Equal("Bad(Clone)", _templates.World.Spawn("Bad").Name);
        Assert.Equal(1, _templates.World.Log.ErrorCount);
    }

    [Fact]
    public void A_clone_has_the_present_texts_colors_and_children_and_points_to_its_own_parts()
    {
        _templates.Write("Row", """
            <box size="100 20">
              <Sample close="#btn" stars="#btn" />
              <button name="btn"><text name="txt">old</text></button>
            </box>
            """);
        var row = _templates.World.Spawn("Row");
        row.Find<Label>("btn/txt")!.Text = "new";
        row.Find<Image>("btn")!.Color = Tint.Black;
        new SceneObject(_templates.World, "added", row);

        var clone = row.Clone();

        Assert.Equal("Row(Clone)(Clone)", clone.Name);
        Assert.Equal("new", clone.Find<Label>("btn/txt")!.Text);
        Assert.Equal(Tint.Black, clone.Find<Image>("btn")!.Color);
        Assert.NotNull(clone.Find("added"));
        Assert.Equal(new Vector2(100, 20), clone.Rect!.Size);
        Assert.Same(clone.Find<Button>("btn"), clone.Get<Sample>()!.Close);
        Assert.Same(clone.Find("btn"), clone.Get<Sample>()!.Stars[0]);
    }
}
