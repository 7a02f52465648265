using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Scrolling;

namespace Tundrelle.Engine.Tests.Ui;

public sealed class ScrollViewTests : IDisposable
{
    private readonly ControlStage _stage = new("""
        <image name="view" size="400 400">
          <Mask /><ScrollView content="#content" />
          <button name="content" anchor="top left" pivot="top left" size="1400 2400" click="LogClick">
            <box name="mark" anchor="top left" at="200 -1000" size="100 100" />
          </button>
        </image>
        """);

    private ScrollView View => _stage.Get<ScrollView>("view");

    /// <summary>How far the view is from the content's upper left corner.</summary>
    private Vector2 Scrolled => Vector2.Round(View.Content!.AnchoredPosition * new Vector2(-1, 1));

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(ScrollAxes.Vertical, -30, 100, 0, 100, 0)]
    [InlineData(ScrollAxes.Horizontal, -100, 30, 100, 0, 0)]
    [InlineData(ScrollAxes.Both, -100, 30, 100, 30, 0)]
    [InlineData(ScrollAxes.Vertical, 0, -150, 0, 0, 0)]
    [InlineData(ScrollAxes.Vertical, 0, 6, 0, 0, 1)]
    public void A_drag_moves_the_content_within_its_limits_and_cancels_the_click(ScrollAxes axes, int x, int y, int right, int down, int clicks)
    {
        View.Axes = axes;
        _stage.Drag(x, y);
        _stage.World.Run(1);
        Assert.Equal(new Vector2(right, down), Scrolled);
        Assert.Equal(clicks, _stage.Calls.Count);
        Assert.Equal(Vector2.Zero, View.Velocity);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_fling_goes_on_and_comes_to_rest_at_the_limit(bool isElastic)
    {
        View.IsElastic = isElastic;
        float furthest = 0;
        View.Scrolled += () => furthest = Math.Max(furthest, Scrolled.Y);
        _stage.Drag(0, 600, holdSeconds: 0);
        Assert.True(_stage.World.RunUntil(() => View.Velocity == Vector2.Zero, 5));
        Assert.InRange(Scrolled.Y, 1200, 2000);
        _stage.Drag(0, 400, holdSeconds: 0);
        Assert.True(_stage.World.RunUntil(() => View.Velocity == Vector2.Zero, 5));
        Assert.Equal(2000, Scrolled.Y);
        Assert.Equal(isElastic, furthest > 2000);
    }

    [Fact]
    public void A_press_stops_a_fling_without_clicking()
    {
        _stage.Drag(0, 200, holdSeconds: 0);
        var caught = Scrolled;
        _stage.Click(0, 0);
        _stage.World.Run(1);
        Assert.Equal(caught, Scrolled);
        Assert.Empty(_stage.Calls);
    }

    [Theory]
    [InlineData(ScrollAxes.Vertical, "{Down}{Down}{Up}{Right}", 0, 0, 90)]
    [InlineData(ScrollAxes.Vertical, "{End}{PageUp}", 0, 0, 1640)]
    [InlineData(ScrollAxes.Both, "{Right}{PageDown}{Home}", 0, 90, 0)]
    [InlineData(ScrollAxes.Horizontal, "{End}", 0, 1000, 0)]
    [InlineData(ScrollAxes.Vertical, "", -2, 0, 180)]
    [InlineData(ScrollAxes.Horizontal, "", -2, 180, 0)]
    public void Keys_and_the_wheel_scroll(ScrollAxes axes, string keys, int notches, int right, int down)
    {
        View.Axes = axes;
        _stage.Point(PointerPhase.Move, 0, notches == 0 ? 400 : 0);
        _stage.World.Input.ReportWheel(new Vector2(0, notches));
        _stage.Type(keys);
        _stage.World.Run(1);
        Assert.Equal(new Vector2(right, down), Scrolled);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_scrolls_under_another_window_or_a_shut_gate(bool isCovered)
    {
        if (isCovered)
            _stage.Cover();
        else
            _stage.World.Pointer.Gate = _ => false;
        _stage.Drag(0, 100);
        _stage.World.Input.ReportWheel(-Vector2.UnitY);
        _stage.Type("{Down}");
        _stage.World.Run(1);
        Assert.Equal(Vector2.Zero, Scrolled);
    }

    [Fact]
    public void Code_scrolls_to_a_place_and_shrunken_content_stays_in_view()
    {
        var mark = _stage.Get<Rectangle>("mark");
        View.Reveal(mark);
        Assert.Equal(658, Scrolled.Y);
        View.CentreOn(mark.Object, seconds: 0.5f);
        _stage.World.Run(0.1);
        Assert.InRange(Scrolled.Y, 659, 799);
        _stage.World.Run(0.5);
        Assert.Equal(0.6f, View.NormalizedPosition.Y, 3);
        View.NormalizedPosition = Vector2.Zero;
        View.Content!.Object.LocalScale = new Vector3(0.5f);
        _stage.World.Step();
        Assert.Equal(800, Scrolled.Y);
    }

    [Fact]
    public void A_long_list_makes_only_the_rows_in_view()
    {
        using var stage = new ControlStage("""
            <image name="view" size="400 400">
              <ScrollView content="#content" />
              <box name="content" anchor="fill top" pivot="top">
                <LongList row="#row" spacing="10" />
                <box name="row" anchor="fill top" pivot="top" size="0 90" active="false" />
              </box>
            </image>
            """);
        var list = stage.Get<LongList>("content");
        list.Show(10_000, (row, index) => row.Name = $"{index}");
        Assert.Equal(["0", "1", "2", "3"], Shown());
        list.Reveal(5003);
        Assert.Equal(["4999", "5000", "5001", "5002", "5003"], Shown());
        Assert.Equal(5001, list.IndexOf(list.Object.Find("5001")!));
        Assert.Equal(6, list.Object.Children.Count);
        list.Show(2, (row, index) => row.Name = $"new {index}");
        stage.World.Step();
        Assert.Equal(["new 0", "new 1"], Shown());

        string[] Shown() => [.. list.Object.Children.Where(row => row.Active).OrderBy(row => -row.LocalPosition.Y).Select(row => row.Name)];
    }
}
