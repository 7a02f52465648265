using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Display;

namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>Something that moves in a <see cref="LivingBackground"/>. Its pose is a function of the time alone.</summary>
public abstract class BackgroundPart : Component
{
    /// <summary>A thing that gives way is hidden if the board covers a point this far below its middle, in half heights.</summary>
    private const float LeastShown = 0.3f;

    /// <summary>How far it moves, in units of the background's picture.</summary>
    public Vector2 By { get; set; }

    /// <summary>How far it turns, in degrees.</summary>
    public float Turn { get; set; }

    public float Seconds { get; set; } = 4;

    /// <summary>The share of its cycle by which it is ahead of the others.</summary>
    public float Phase { get; set; }

    /// <summary>It shows only where the whole of it stands beside the board, which would cut it off: a boat, a tower.</summary>
    public bool StandsClear { get; set; }

    /// <summary>It shows only where no landmark stands in front of it, and neither the board nor the window's edge cuts off much of it.</summary>
    public bool GivesWay { get; set; }

    /// <summary>It shows only right of the board: the HUD may cover the left. In a mirrored backdrop its twin on the other side shows.</summary>
    public bool IsRightOfBoard { get; set; }

    public Vector3 HomeInWorld => Object.Parent!.ToWorld(Object.LocalPosition - new Vector3(Rect.AnchoredPosition - Home, 0));

    protected Vector2 Home { get; private set; }

    protected PictureVisual? Picture { get; private set; }

    protected Rectangle Rect => Object.Rect!;

    public abstract void Pose(float time);

    /// <summary>Its place is out of view.</summary>
    public virtual void Rest() { }

    /// <summary>Hides it if something that it keeps clear of would cover part of it.</summary>
    /// <param name="landmark">The corners of its room in the world; null if there is none.</param>
    public void KeepClearOf(GamePlay? board, (Vector2 Least, Vector2 Most)? landmark = null)
        => Object.Active = !(GivesWay && IsCutOff(board, landmark)) && !(StandsClear && board?.Touches(Object) == true)
            && !(IsRightOfBoard && HomeInWorld.X < board?.Object.Position.X);

    private bool IsCutOff(GamePlay? board, (Vector2 Least, Vector2 Most)? landmark)
    {
        var middle = HomeInWorld.AsVector2();
        var half = Vector2.Abs(Rect.Size * Object.WorldScale.AsVector2()) / 2;
        return MathF.Abs(middle.X) + half.X / 2 > World.View.HalfWidth
            || board?.CellAt(new Vector3(middle - new Vector2(0, half.Y * LeastShown), 0))?._BlockType.HasGround == true
            || landmark is var (least, most)
            && middle.X + half.X > least.X && middle.X - half.X < most.X && middle.Y + half.Y > least.Y && middle.Y - half.Y < most.Y;
    }

    protected override void OnCreate() => (Home, Picture) = (Rect.AnchoredPosition, Get<PictureVisual>());
}
