using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Scrolling;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Ui.Layout;

public class WindowShapeTests
{
    [Theory]
    [InlineData(800, 800)]
    [InlineData(700, 800)]
    [InlineData(1000, 900)]
    public void No_text_and_no_button_is_cut_in_a_nearly_square_window(int width, int height)
    {
        List<string> faults = [];
        foreach (string path in ShippedContent.All.Templates.Paths.Where(static path => path.StartsWith(StackManager.Folder, StringComparison.Ordinal)))
        {
            var world = new World(new WorldOptions { Content = ShippedContent.All, WindowSize = new(width, height) });
            GameStart.Begin(world, new StartOptions(Screen: path));
            world.Run(3);
            faults.AddRange(world.Root.GetAllBelow<Label>().Select(static label => label.Object)
                .Concat(world.Root.GetAllBelow<Button>().Select(static button => button.Object))
                .Where(static thing => thing is { IsActiveInScene: true, Rect: not null } && !CanScroll(thing) && IsCut(thing))
                .Select(thing => $"{path}: {thing.Name}"));
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>The map scrolls without a mask, because it fills the window.</summary>
    private static bool CanScroll(SceneObject thing) => thing.GetAbove<Mask>() is not null || thing.GetAbove<ScrollView>() is not null;

    /// <summary>The outermost quarter is margin and shadow. What lies wholly outside the window waits there for its entry.</summary>
    private static bool IsCut(SceneObject thing)
    {
        var (view, box) = (thing.World.View, thing.Rect!);
        bool Shows(float share) => view.ToPixel(thing.ToWorld(new(box.Min + share * box.Size, 0))) is var pixel
            && pixel.X >= 0 && pixel.Y >= 0 && pixel.X <= view.WindowSize.X && pixel.Y <= view.WindowSize.Y;
        return Shows(0.25f) != Shows(0.75f);
    }
}
