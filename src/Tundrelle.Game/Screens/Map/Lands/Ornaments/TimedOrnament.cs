namespace Tundrelle.Game.Screens.Map.Lands.Ornaments;

/// <summary>
/// An ornament whose pose is a function of the time since it was enabled. It needs no tween or routine, so waking the
/// ornaments of a block while the map scrolls allocates nothing.
/// </summary>
public abstract class TimedOrnament : Decoration, IEveryTick
{
    private float _before;

    /// <summary>Seconds since it was enabled.</summary>
    protected float Age { get; private set; }

    /// <summary>Where it stood when it was first enabled.</summary>
    protected Vector2 Home { get; private set; }

    /// <summary>In view, and with no window over the map.</summary>
    protected bool IsHeard => IsInView && Only<EpisodeScreen>.Instance?.IsOnTop != false;

    private bool IsInView => Math.Abs(Object.Position.Y) < World.View.HalfHeight;

    public void Tick()
    {
        (_before, Age) = (Age, Age + World.Delta);
        Pose();
    }

    /// <summary>Goes evenly from 0 to 1 in the given seconds, then back, without end; 0 before the time 0.</summary>
    protected static float BackAndForth(float time, float seconds) => time <= 0 ? 0 : 1 - Math.Abs(time / seconds % 2 - 1);

    /// <summary>Whether this step has passed a moment that recurs with a period.</summary>
    protected bool Passed(float moment, float period = float.MaxValue)
        => Age >= moment && (_before < moment || (int)((_before - moment) / period) != (int)((Age - moment) / period));

    protected void MoveBy(Vector2 way) => Object.LocalPosition = new Vector3(Home + way, 0);

    protected abstract void Pose();

    protected override void OnCreate() => Home = Object.LocalPosition.AsVector2();

    protected override void OnEnable() => _before = Age = 0;
}
