using System.Numerics;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui.Scrolling;

namespace Tundrelle.Engine.Ui.Controls;

/// <summary>Chooses a value from 0 to 1 along its box: the knob follows the pointer, and the arrow keys move it by steps.</summary>
public sealed class Slider : Control, IDraggable
{
    private const float KeyStep = 0.05f;

    /// <summary>From the pointer to the knob's centre, so that the knob does not jump when it is grabbed.</summary>
    private float _grip;

    /// <summary>The slider's place and scale in the window when the pointer gripped it.</summary>
    private (Vector2, float) _grippedAt;

    /// <summary>In hundredths.</summary>
    public float Value
    {
        get;
        set
        {
            field = MathF.Round(Math.Clamp(value, 0, 1), 2);
            Show();
        }
    }

    /// <summary>A child that is anchored at the centre.</summary>
    public Rectangle? Knob { get => field.Live(); set; }

    /// <summary>The part of the track before the knob; a picture that is filled from the left.</summary>
    public Image? Bar { get => field.Live(); set; }

    /// <summary>The bound method that gets the new value, or the slider itself.</summary>
    public ValueCall<float> Change { get; set; }

    private float Travel => Object.Rect!.Size.X - (Knob?.Size.X ?? 0);

    private float KnobPlace => (Value - 0.5f) * Travel;

    private (Vector2, float) InWindow => (World.View.ToPixel(Object.Position), Object.WorldScale.X * World.View.PixelsPerUnit);

    internal override bool OnKey(Key key)
    {
        float? value = key switch
        {
            Key.Left or Key.Down => Value - KeyStep,
            Key.Right or Key.Up => Value + KeyStep,
            Key.Home => 0,
            Key.End => 1,
            _ => null,
        };
        if (value is not { } chosen)
            return false;
        if (MayAct)
            Choose(chosen);
        return true;
    }

    internal override void OnPointerDown(Vector2 pixel)
    {
        float toKnob = KnobPlace - Along(pixel);
        _grip = Math.Abs(toKnob) <= (Knob?.Size.X ?? 0) / 2 ? toKnob : 0;
        _grippedAt = InWindow;
        ChooseAt(pixel);
    }

    bool IDraggable.FollowsAtOnce => true;

    bool IDraggable.Follows(Vector2 way) => IsInteractable;

    void IDraggable.BeginDrag(Vector2 pixel) { }

    /// <summary>
    /// A panel that closes meanwhile or a window that changes moves the slider away from under the pointer. The value then stays, and the
    /// knob follows the pointer from there.
    /// </summary>
    void IDraggable.DragTo(Vector2 pixel)
    {
        if (!MayAct)
            return;
        if (_grippedAt != InWindow)
            (_grip, _grippedAt) = (KnobPlace - Along(pixel), InWindow);
        ChooseAt(pixel);
    }

    void IDraggable.EndDrag() { }

    protected override void OnEnable() => Show();

    private void ChooseAt(Vector2 pixel) => Choose((Along(pixel) + _grip) / Math.Max(Travel, 1) + 0.5f);

    private void Choose(float value)
    {
        float before = Value;
        Value = value;
        if (Value != before)
            Change.Run(this, Value);
    }

    /// <summary>The pointer's distance from the centre.</summary>
    private float Along(Vector2 pixel)
    {
        var box = Object.Rect!;
        return Object.ToLocal(World.View.ToWorld(pixel)).X - (box.Min.X + box.Max.X) / 2;
    }

    private void Show()
    {
        if (!IsRunning)
            return;
        Knob?.AnchoredPosition = new Vector2(KnobPlace, Knob.AnchoredPosition.Y);
        Bar?.Fill = Travel > 0 ? 0.5f + KnobPlace / Object.Rect!.Size.X : Value;
    }
}
