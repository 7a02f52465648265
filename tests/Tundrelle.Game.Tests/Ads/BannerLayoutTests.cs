/*
 * Checks that a footer banner hides no fixed button of a window that carries one. The test opens
 * each shipped window template in its own world, resizes it to each shape without a footer, and
 * notes the buttons then on screen. It raises the footer and uses IsLost to find buttons that
 * failed to move clear. Faults are gathered, so a failure names them together.
 */
using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Scrolling;
using Tundrelle.Game.Ads.Banners;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Ads;

public class BannerLayoutTests
{
    private const float Footer = 110;

    private static readonly Vector2[] s_shapes = [new(720, 1280), new(900, 1000), new(600, 1400)];

    [Fact]
    public void No_window_loses_a_button_under_the_banner_in_any_shape()
    {
        List<string> faults = [];
        int checkedButtons = 0;
        foreach (string path in ShippedContent.All.Templates.Paths.Where(static path => path.StartsWith(StackManager.Folder, StringComparison.Ordinal)))
        {
            var world = new World(new WorldOptions { Content = ShippedContent.All, WindowSize = s_shapes[0] });
            GameStart.Begin(world, new StartOptions(Screen: path));
            world.Run(1.5);
            foreach (var shape in s_shapes)
            {
                (world.View.WindowSize, world.View.FooterHeight) = (shape, 0);
                world.Run(0.05);
                if (!BannerAdController.isBanerAdForThisScreen(path[StackManager.Folder.Length..]))
                    continue;
                // ToList fixes the set while the footer is still 0. A lazy query would run after
                // the footer rises and miss buttons that the banner had pushed below the lower
                // edge.
                var shown = FixedButtons(world).Where(button => world.View.ToPixel(button.Position).Y > 0).ToList();
                world.View.FooterHeight = Footer;
                world.Run(0.05);
                // The banner covers pixels from 0 up to this height, as pixel Y grows upwards
                // here.
                float top = Footer * Canvas.ScaleFor(shape);
                checkedButtons += shown.Count;
                faults.AddRange(shown.Where(button => button.IsActiveInScene && IsLost(button, top)).Select(button => $"{path} at {shape}: {button.Name}"));
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        // Guards against an empty pass, since no faults would also be found if no buttons were
        // collected.
        Assert.True(checkedButtons > 300);
    }

    /// <summary>Leaves out the buttons that the player can scroll to.</summary>
    private static IEnumerable<SceneObject> FixedButtons(World world) => world.Root.GetAllBelow<Button>().Select(static button => button.Object)
        .Where(static button => button.IsActiveInScene && button.Rect is not null && button.GetAbove<ScrollView>() is null);

    /// <summary>The outermost quarter of a button's height is margin and shadow.</summary>
    private static bool IsLost(SceneObject button, float bannerTop)
    {
        // For a button from pixel 100 to 200, the points tested are 125 and 175, so a banner up to
        // 120 does not count as hiding it.
        var (view, box) = (button.World.View, button.Rect!);
        float Height(float share) => view.ToPixel(button.ToWorld(new(0, box.Min.Y + share * box.Size.Y, 0))).Y;
        return Height(0.25f) < bannerTop || Height(0.75f) > view.WindowSize.Y;
    }
}
