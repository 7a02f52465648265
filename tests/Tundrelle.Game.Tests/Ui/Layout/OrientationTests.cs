using System.Numerics;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Ui.Layout;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Ui.Layout;

public class OrientationTests
{
    private static readonly Vector2 s_upright = new(720, 1280);
    private static readonly Vector2 s_wide = new(1280, 720);

    private readonly World _world = new(new WorldOptions { Content = ShippedContent.All, WindowSize = s_upright });

    private static OrientationDetector Detector => OrientationDetector.instance;

    [Fact]
    public void The_layout_turns_with_the_window_unless_it_is_locked()
    {
        var heard = new List<ScreenOrientation>();
        OrientationDetector.OnOrientationChanged += heard.Add;
        Detector.LockOrientation(false);
        _world.View.WindowSize = s_wide;
        _world.Run(0.3);
        Assert.Empty(heard);
        Assert.False(_world.View.IsLandscape);

        Detector.UnlockOrientation(false);
        Assert.Empty(heard);
        _world.Run(0.25);
        Assert.Equal([ScreenOrientation.LandscapeLeft], heard);
        Assert.True(_world.View.IsLandscape);

        Detector.LockOrientation(true);
        Detector.UnlockOrientation(false);
        _world.View.WindowSize = s_upright;
        _world.Run(0.3);
        Assert.Single(heard);
        Detector.UnlockOrientation(true);
        _world.Run(0.25);
        Assert.Equal(ScreenOrientation.Portrait, heard[^1]);
    }

    [Fact]
    public void An_event_s_title_is_in_front_of_flying_prizes_but_in_a_wide_window_behind_the_panel()
    {
        _world.LoadScene("MainScene");
        var ribbon = StackManager.instance.SpawnUIScreen("LevelTournament_10_Complete")!.FindBelow("img-ribbon")!;
        var panel = ribbon.Parent!.Get<Image>()!;
        foreach (var (size, order) in new[] { (s_upright, 5), (s_wide, panel.SortingOrder), (s_upright, 5) })
        {
            _world.View.WindowSize = size;
            _world.Run(0.3);
            Assert.All(ribbon.GetAllBelow<Visual>(), visual => Assert.Equal(order, visual.SortingOrder));
            Assert.Equal(size == s_wide, ribbon.Depth > panel.Object.Depth);
        }
    }

    [Theory]
    [InlineData(9, 8, 720, 1280, 0.85)]
    [InlineData(9, 9, 720, 1280, null)]
    [InlineData(8, 6, 720, 1280, 0.95)]
    [InlineData(7, 7, 720, 1280, 1.0)]
    [InlineData(7, 7, 1280, 720, 1.0)]
    [InlineData(9, 9, 768, 1024, null)]
    [InlineData(9, 9, 1024, 768, null)]
    [InlineData(9, 5, 1920, 600, null)]
    public void A_board_has_its_usual_size_and_never_leaves_its_part_of_the_window(int rows, int columns, int width, int height, double? scale)
    {
        _world.LoadScene("MainScene");
        var screen = StackManager.instance.SpawnUIScreen("GamePlay")!;
        BoardText.Build(_world, string.Join('\n', Enumerable.Repeat(new string('.', columns), rows)));
        _world.View.WindowSize = new Vector2(width, height);
        _world.Run(0.3);

        var place = screen.GetBelow<BoardPlace>()!;
        place.Apply();
        if (scale is { } usual)
            Assert.Equal(usual, place.Object.LocalScale.X, 0.001);
        var half = new Vector2(columns, rows) * 79 * place.Object.LocalScale.X / 2;
        var area = place.Area!;
        foreach (var corner in (Vector2[])[half, -half])
            Assert.True(area.Rect!.Contains(area.ToLocal(place.Object.Parent!.ToWorld(place.Object.LocalPosition + new Vector3(corner, 0))).AsVector2()));
    }
}
