using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui.Controls;

/// <summary>A switch or check box. The <see cref="Button"/> on its object flips it, and so do Space and Enter.</summary>
public sealed class Toggle : Control
{
    public bool IsOn
    {
        get;
        set
        {
            field = value;
            if (IsRunning)
                Show();
        }
    }

    /// <summary>Active while the toggle is on.</summary>
    public SceneObject? OnMark { get => field.Live(); set; }

    /// <summary>Active while the toggle is off.</summary>
    public SceneObject? OffMark { get => field.Live(); set; }

    /// <summary>The bound method that gets the new state, or the toggle itself.</summary>
    public ValueCall<bool> Change { get; set; }

    internal override bool OnKey(Key key)
    {
        if (key is not (Key.Space or Key.Enter))
            return false;
        if (MayAct)
            Flip();
        return true;
    }

    protected override void OnCreate() => Get<Button>()?.Clicked += _ => Flip();

    protected override void OnEnable() => Show();

    private void Flip()
    {
        if (!IsInteractable)
            return;
        IsOn = !IsOn;
        Change.Run(this, IsOn);
    }

    private void Show()
    {
        OnMark?.Active = IsOn;
        OffMark?.Active = !IsOn;
    }
}
