using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Engine.Ui.Scrolling;

namespace Tundrelle.Engine.Ui;

/// <summary>
/// Routes keys: first to the focused control, then Tab moves the focus, then a scroll view gets them. What lies under
/// another window gets none. Unused keys reach the game through <see cref="GestureDispatcher.WasPressed"/>.
/// </summary>
public sealed class UiKeyboard
{
    private readonly World _world;

    internal UiKeyboard(World world)
    {
        _world = world;
        world.Input.KeyFilter = Press;
        world.Input.Typed += text => Receiver?.OnText(text);
        world.Input.Composed += text => Receiver?.OnComposed(text);
    }

    /// <summary>The control that gets keys and typed text, or null.</summary>
    public Control? Focus
    {
        get;
        set
        {
            if (field == value)
                return;
            var previous = field;
            field = value;
            previous?.OnFocusChanged();
            value?.OnFocusChanged();
        }
    }

    /// <summary>Two corners of the caret of the text field that has the focus, in window pixels from the lower left corner.</summary>
    public (Vector2 Min, Vector2 Max)? Caret
    {
        get
        {
            if (Focus is not TextField { Caret: { } caret })
                return null;
            return (ToPixel(caret.Min), ToPixel(caret.Max));

            Vector2 ToPixel(Vector2 corner) => _world.View.ToPixel(caret.Object.ToWorld(new Vector3(corner, 0)));
        }
    }

    private Control? Receiver => Focus is { } control && IsReachable(control) ? control : null;

    private bool Press(Key key)
    {
        if (Receiver?.OnKey(key) == true)
            return true;
        return key is Key.Tab or Key.BackTab ? MoveFocus(backwards: key == Key.BackTab) : Scroll(key);
    }

    private bool MoveFocus(bool backwards)
    {
        var controls = _world.Root.GetAllBelow<Control>().FindAll(IsReachable);
        if (controls.Count == 0)
            return false;
        if (backwards)
            controls.Reverse();
        var next = controls[(controls.IndexOf(Focus!) + 1) % controls.Count];
        Focus = next;
        next.ShowFocusMark(true);
        if (next.Object.Rect is { } box)
            next.Object.GetAbove<ScrollView>()?.Reveal(box, ScrollView.StepSeconds);
        return true;
    }

    /// <summary>Offers a key to the scroll views under the pointer, then to the other uncovered ones from the front.</summary>
    private bool Scroll(Key key)
    {
        if (!ScrollView.Knows(key) || _world.Lifecycle.OfType(typeof(ScrollView)).IsEmpty)
            return false;
        var pointer = _world.Pointer;
        var others = _world.Root.GetAllBelow<ScrollView>().Where(view => pointer.MayUse(view) && !IsCovered(view.Object)).Reverse();
        return pointer.UsableAround<ScrollView>(pointer.ObjectAt(_world.Input.Position)).Concat(others).Any(view => view.Press(key));
    }

    private bool IsReachable(Control control)
        => control is { IsRunning: true, IsInteractable: true } && !UiPointer.IsInBlockedGroup(control.Object) && !IsCovered(control.Object);

    /// <summary>Does a later window stop the pointer at the object's centre, or at the nearest point in view?</summary>
    private bool IsCovered(SceneObject thing)
    {
        var centre = thing.Rect is { } box ? (box.Min + box.Max) / 2 : Vector2.Zero;
        var view = _world.View;
        var pixel = Vector2.Clamp(view.ToPixel(thing.ToWorld(new Vector3(centre, 0))), view.Corner + Vector2.One, view.Corner + view.Size - Vector2.One);
        return WindowIndex(_world.Pointer.ObjectAt(pixel)) > WindowIndex(thing);
    }

    private static int WindowIndex(SceneObject? thing)
    {
        while (thing is not null && thing.Parent?.Get<Canvas>() is not { FitsView: true })
            thing = thing.Parent;
        return thing?.SiblingIndex ?? -1;
    }
}
