using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Engine.Ui.Scrolling;

namespace Tundrelle.Engine.Ui;

/// <summary>
/// Routes pointer input to buttons, controls and scroll views; what is drawn in front gets it. A click is a press and a
/// release on the same button with no scroll drag, zoom or change of focus between them. The scene behind the screens gets the
/// same input from the gesture dispatcher.
/// </summary>
public sealed class UiPointer
{
    /// <summary>How far the pointer moves, in canvas units, before a press becomes a drag.</summary>
    private const float DragThreshold = 10;

    private readonly World _world;
    private SceneObject? _pressed;
    private Vector2 _pressedAt;
    private Button? _held;
    private IDraggable? _dragged;

    internal UiPointer(World world)
    {
        _world = world;
        world.Input.Down += Press;
        world.Input.Drag += Drag;
        world.Input.Up += Release;
        world.Input.Wheel += TurnWheel;
        world.Input.Zoom += _ => ReleaseButton();
        world.FocusChanged += _ => ReleaseButton();
    }

    /// <summary>The game's input gate: may this button, control or scroll view be used now? By default always.</summary>
    public Func<Component, bool> Gate { get; set; } = static _ => true;

    /// <summary>The button whose click is being handled right now; null at any other time.</summary>
    public Button? Clicked { get; internal set; }

    /// <summary>The frontmost object at a point of the window whose image stops the pointer, or null.</summary>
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
                && box.Contains(thing.ToLocal(point).AsVector2()) && !thing.IsCollapsed)
            {
                return thing;
            }
        }
        return null;
    }

    /// <summary>The component runs, and neither the gate nor an opacity group around it blocks input.</summary>
    internal bool MayUse(Component component) => component.IsRunning && !IsInBlockedGroup(component.Object) && Gate(component);

    internal static bool IsInBlockedGroup(SceneObject thing)
    {
        for (var at = thing; at is not null; at = at.Parent)
        {
            if (at.Get<OpacityGroup>() is { IsRunning: true, IsInteractable: false })
                return true;
        }
        return false;
    }

    /// <summary>The usable components of a type at and above an object, innermost first. The search ends at an overlay.</summary>
    internal IEnumerable<T> UsableAround<T>(SceneObject? thing) where T : class
    {
        for (var at = thing; at is not null; at = at.Get<Overlay>() is null ? at.Parent : null)
        {
            if (at.Get<T>() is { } found && found is Component component && MayUse(component))
                yield return found;
        }
    }

    private void Press(Vector2 pixel)
    {
        EndDrag();
        ReleaseButton();
        _pressed = ObjectAt(pixel);
        _pressedAt = pixel;
        // A press that stops a fling is not a click on the row that happened to pass by.
        bool stoppedFling = false;
        foreach (var view in UsableAround<ScrollView>(_pressed))
            stoppedFling |= view.Catch();
        if (stoppedFling)
            return;
        _held = ButtonOf(_pressed);
        _held?.IsHeld = true;
        var control = _pressed?.GetAbove<Control>();
        if (control is null)
        {
            _world.Keyboard.Focus = null;
        }
        else if (control.IsInteractable && MayUse(control))
        {
            _world.Keyboard.Focus = control;
            control.OnPointerDown(pixel);
        }
    }

    private void Drag(Vector2 pixel, Vector2 _)
    {
        if (_dragged is null)
            BeginDrag(pixel);
        if (_dragged is Component { IsRunning: true })
            _dragged.DragTo(pixel);
    }

    private void BeginDrag(Vector2 pixel)
    {
        var way = pixel - _pressedAt;
        if (_pressed.Live() is null)
            return;
        bool isFar = way.Length() >= DragThreshold * Canvas.ScaleFor(_world.View.Size);
        _dragged = UsableAround<IDraggable>(_pressed).FirstOrDefault(target => (isFar || target.FollowsAtOnce) && target.Follows(way));
        if (_dragged is null)
            return;
        ReleaseButton();
        _dragged.BeginDrag(_pressedAt);
    }

    private void Release(Vector2 pixel)
    {
        EndDrag();
        if (ReleaseButton() is { } button && ButtonOf(ObjectAt(pixel)) == button)
            button.Press();
    }

    private void EndDrag()
    {
        _dragged?.EndDrag();
        (_dragged, _pressed) = (null, null);
    }

    private Button? ReleaseButton()
    {
        var button = _held.Live();
        _held = null;
        button?.IsHeld = false;
        return button;
    }

    private void TurnWheel(Vector2 notches)
    {
        foreach (var view in UsableAround<ScrollView>(ObjectAt(_world.Input.Position)))
        {
            if (view.TurnWheel(notches))
                return;
        }
    }

    private Button? ButtonOf(SceneObject? thing)
        => thing?.GetAbove<Button>() is { IsInteractable: true } button && MayUse(button) ? button : null;
}
