using System.Numerics;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui;

/// <summary>Answers clicks on its object: code listens to <see cref="Clicked"/>, content names a bound method.</summary>
public sealed class Button : Component
{
    /// <summary>How far the face of a pressed button, and its caption, move down.</summary>
    private const float FaceDrop = 6;

    private Picture? _released;
    private PressMotion? _motion;

    public bool IsInteractable { get; set; } = true;

    /// <summary>The method that content binds to the button.</summary>
    public BoundCall Click { get; set; }

    /// <summary>What a bound method gets when it takes an object; the button's own object when nothing is set.</summary>
    public SceneObject? Passes { get => field.Live(); set; }

    /// <summary>Shows instead of the image's own picture while the button is held.</summary>
    public Picture? PressedPicture { get; set; }

    /// <summary>The pointer went down on the button and is still down.</summary>
    public bool IsHeld
    {
        get;
        internal set
        {
            if (field == value)
                return;
            field = value;
            ShowHeld(value);
        }
    }

    public event Action<Button>? Clicked;

    /// <summary>Triggers the click without a hit test.</summary>
    public void Press()
    {
        World.Pointer.Clicked = this;
        try
        {
            Clicked?.Invoke(this);
            Click.Run(this, Passes);
        }
        finally
        {
            World.Pointer.Clicked = null;
        }
    }

    protected override void OnDisable() => IsHeld = false;

    private void ShowHeld(bool held)
    {
        Move(held);
        if (PressedPicture is null || Get<Image>() is not { } image)
            return;
        if (held)
            (_released, image.Picture) = (image.Picture, PressedPicture);
        else if (image.Picture == PressedPicture)
            image.Picture = _released;
        foreach (var child in Object.ChildList)
            child.Rect?.AnchoredPosition -= new Vector2(0, held ? FaceDrop : -FaceDrop);
    }

    private void Move(bool held)
    {
        if (World.IsHeadless)
            return;
        _motion ??= new PressMotion(Object);
        if (held)
            _motion.Down();
        else
            _motion.Up();
    }
}
