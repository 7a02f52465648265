using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>Something that moves in a <see cref="LivingBackground"/>. Its pose is a function of the time alone.</summary>
public abstract class BackgroundPart : Component
{
    /// <summary>How far it moves, in units of the background's picture.</summary>
    public Vector2 By { get; set; }

    /// <summary>How far it turns, in degrees.</summary>
    public float Turn { get; set; }

    public float Seconds { get; set; } = 4;

    /// <summary>The share of its round that it is ahead of the others.</summary>
    public float Phase { get; set; }

    public Vector3 HomeInWorld => Object.Parent!.ToWorld(Object.LocalPosition - new Vector3(Rect.AnchoredPosition - Home, 0));

    protected Vector2 Home { get; private set; }

    protected PictureVisual? Picture { get; private set; }

    protected Rectangle Rect => Object.Rect!;

    public abstract void Pose(float time);

    /// <summary>Nobody sees the place where it belongs.</summary>
    public virtual void Rest() { }

    protected override void OnCreate() => (Home, Picture) = (Rect.AnchoredPosition, Get<PictureVisual>());
}
