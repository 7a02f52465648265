using System.Numerics;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui;

/// <summary>
/// Brings the pointer to the buttons. What is drawn in front gets it first; a click is a press and a release on the same
/// button. The scene behind the screens gets the pointer all the same, from the gesture dispatcher.
/// </summary>
public sealed class UiPointer
{
    private readonly World _world;
    private Button? _held;

    internal UiPointer(World world)
    {
        _world = world;
        world.Input.Down += Press;
        world.Input.Up += Release;
    }

    /// <summary>May that button be clicked now? The game's gate for all buttons; by default always.</summary>
    public Func<Button, bool> Gate { get; set; } = static _ => true;

    /// <summary>The button whose click is being handled right now; null at any other time.</summary>
    public Button? Clicked { get; internal set; }

    /// <summary>The object in front at a point of the window whose image stops the pointer, or null.</summary>
    public SceneObject? ObjectAt(Vector2 pixel)
    {
        var point = _world.View.ToWorld(pixel);
        var items = _world.DrawOrder.Read();
        var clips = _world.DrawOrder.Clips;
        for (int i = items.Length - 1; i >= 0; i--)
        {
            ref readonly var item = ref items[i];
            if (item.Visual is Image { StopsPointer: true, Object: { Rect: { } box } thing } && item.Opacity > 0
                && (item.Clip < 0 || clips[item.Clip].Contains(point.AsVector2()))
                && box.Contains(thing.ToLocal(point).AsVector2()))
            {
                return thing;
            }
        }
        return null;
    }

    private void Press(Vector2 pixel)
    {
        _held = ButtonAt(pixel);
        if (_held is not null)
            _held.IsHeld = true;
    }

    private void Release(Vector2 pixel)
    {
        if (_held.Live() is not { } button)
            return;
        _held = null;
        button.IsHeld = false;
        if (ButtonAt(pixel) == button)
            button.Press();
    }

    private Button? ButtonAt(Vector2 pixel)
        => ObjectAt(pixel)?.GetAbove<Button>() is { IsRunning: true, IsInteractable: true } button && IsOpen(button) && Gate(button)
            ? button : null;

    /// <summary>Any group around a button can keep the pointer from it.</summary>
    private static bool IsOpen(Button button)
    {
        for (var at = button.Object; at is not null; at = at.Parent)
        {
            if (at.Get<OpacityGroup>() is { IsRunning: true, IsInteractable: false })
                return false;
        }
        return true;
    }
}
