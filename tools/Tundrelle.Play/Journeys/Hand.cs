using System.Numerics;
using Tundrelle.Engine;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Journeys;

/// <summary>Mouse and Escape key. It reaches only what a player could: buttons in the window that nothing covers.</summary>
internal sealed class Hand(World world)
{
    private const int StrokeSteps = 6;

    /// <summary>Clicks the first of the named buttons that can be reached.</summary>
    public bool ClickAny(IEnumerable<string> names)
    {
        var buttons = world.Root.GetAllBelow<Button>();
        if (names.SelectMany(name => buttons.Where(button => button.Object.Name == name)).FirstOrDefault(CanReach) is not { } found)
            return false;
        Click(found.Object);
        return true;
    }

    /// <summary>Clicks a button of an item in a scrolling list, or drags the list towards an item that is out of reach.</summary>
    public void ScrollToAndClick(string item, string name)
    {
        if (world.Find(item)?.FindBelow(name)?.Get<Button>() is not { } button)
            return;
        if (CanReach(button))
        {
            Click(button.Object);
            return;
        }
        var middle = world.View.WindowSize / 2;
        var stroke = Vector2.Normalize(middle - PixelOf(button.Object)) * middle / 2;
        world.Input.Report(new PointerEvent(PointerPhase.Down, middle));
        for (int part = 1; part <= StrokeSteps; part++)
        {
            world.Step();
            world.Input.Report(new PointerEvent(PointerPhase.Move, middle + stroke * part / StrokeSteps));
        }
        world.Input.ReportDrop(middle + stroke);
    }

    /// <summary>All buttons that can be reached.</summary>
    public IEnumerable<Button> Buttons => world.Root.GetAllBelow<Button>().Where(CanReach);

    /// <summary>The names of all buttons that can be reached.</summary>
    public string Reachable => string.Join(", ", Buttons.Select(static button => button.Object.Name).Distinct());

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

    /// <summary>Makes a sensible move. Null when the board has none.</summary>
    public string? Swap(GamePlay board)
    {
        if (SimplePlayer.Choose(board) is not { } move)
            return null;
        Drag(board.CellAt(move.Row, move.Column)!._Block, board.CellAt(move.ToRow, move.ToColumn)!._Block);
        return $"swaps {move}";
    }

    public void PressBack() => world.Input.Report(Key.Escape);

    public void Click(SceneObject thing) => world.Input.ReportClick(PixelOf(thing));

    private bool CanReach(Button button)
    {
        var pixel = PixelOf(button.Object);
        return button.IsInteractable && pixel == Vector2.Clamp(pixel, Vector2.Zero, world.View.WindowSize)
            && world.Pointer.ObjectAt(pixel)?.GetAbove<Button>() == button;
    }

    private Vector2 PixelOf(SceneObject thing) => world.View.ToPixel(thing.Position);
}
