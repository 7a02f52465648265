using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Play.Journeys;

/// <summary>Mouse and Escape key. It reaches only what a player could: buttons in the window that nothing covers.</summary>
internal sealed class Hand(World world)
{
    /// <summary>Clicks the first of the named buttons that can be reached.</summary>
    public bool ClickAny(IEnumerable<string> names)
    {
        var buttons = world.Root.GetAllBelow<Button>();
        if (names.SelectMany(name => buttons.Where(button => button.Object.Name == name)).FirstOrDefault(CanReach) is not { } found)
            return false;
        Click(found.Object);
        return true;
    }

    public bool IsCovered(string name) => world.Find(name)?.Get<Button>() is { } button && !CanReach(button);

    /// <summary>Presses on one object and lets go on another; a click when they are the same.</summary>
    public void Drag(SceneObject from, SceneObject to)
    {
        if (from == to)
        {
            Click(from);
            return;
        }
        world.Input.Report(new PointerEvent(PointerPhase.Down, PixelOf(from)));
        world.Step();
        world.Input.ReportDrop(PixelOf(to));
    }

    public void PressBack() => world.Input.Report(Key.Escape);

    private void Click(SceneObject thing) => world.Input.ReportClick(PixelOf(thing));

    private bool CanReach(Button button)
    {
        var pixel = PixelOf(button.Object);
        return button.IsInteractable && pixel == Vector2.Clamp(pixel, Vector2.Zero, world.View.WindowSize)
            && world.Pointer.ObjectAt(pixel)?.GetAbove<Button>() == button;
    }

    private Vector2 PixelOf(SceneObject thing) => world.View.ToPixel(thing.Position);
}
