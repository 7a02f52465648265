using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui.Controls;

/// <summary>
/// A part of a form that can have the keyboard focus. Controls report only the changes that the player makes: setting a
/// value from code raises nothing.
/// </summary>
public abstract class Control : Component
{
    public bool IsInteractable { get; set; } = true;

    /// <summary>Active while the control has the focus through Tab; a text field shows it after a click too.</summary>
    public SceneObject? FocusMark { get => field.Live(); set; }

    public bool HasFocus => World.Keyboard.Focus == this;

    /// <summary>The input gate is open for this control.</summary>
    private protected bool MayAct => IsInteractable && World.Pointer.MayUse(this);

    public void Focus() => World.Keyboard.Focus = this;

    internal void ShowFocusMark(bool shown) => FocusMark?.Active = shown;

    /// <summary>Returns true to consume the key.</summary>
    internal abstract bool OnKey(Key key);

    internal virtual void OnText(string text) { }

    internal virtual void OnComposed(string? text) { }

    internal virtual void OnPointerDown(Vector2 pixel) { }

    internal virtual void OnFocusChanged() => ShowFocusMark(false);

    protected override void OnDisable()
    {
        if (HasFocus)
            World.Keyboard.Focus = null;
    }
}
