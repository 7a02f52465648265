using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Display;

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

    /// <summary>It shows only where the whole of it stands beside the board, which would cut it off: a boat, a tower.</summary>
    public bool StandsClear { get; set; }

    public Vector3 HomeInWorld => Object.Parent!.ToWorld(Object.LocalPosition - new Vector3(Rect.AnchoredPosition - Home, 0));

    protected Vector2 Home { get; private set; }

    protected PictureVisual? Picture { get; private set; }

    protected Rectangle Rect => Object.Rect!;

    public abstract void Pose(float time);

    /// <summary>Nobody sees the place where it belongs.</summary>
    public virtual void Rest() { }

    /// <summary>Hides it if the board or its frame would cover a part of it.</summary>
    public void KeepClearOf(GamePlay board) => Object.Active = !board.Touches(Object);

    protected override void OnCreate() => (Home, Picture) = (Rect.AnchoredPosition, Get<PictureVisual>());
}
