using System.Numerics;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Tweens;

/// <summary>The everyday tweens of a scene object.</summary>
public static class TweenExtensions
{
    /// <summary>To a world position.</summary>
    public static Tween MoveTo(this SceneObject o, Vector3 place, float seconds = 1)
        => Change(o, TweenProperty.Position, new Vector4(place, 0), seconds);

    /// <summary>To a local position.</summary>
    public static Tween MoveLocalTo(this SceneObject o, Vector3 place, float seconds = 1)
        => Change(o, TweenProperty.LocalPosition, new Vector4(place, 0), seconds);

    /// <summary>Along a smooth curve in the world, from the present place through the points.</summary>
    public static Tween MoveAlong(this SceneObject o, float seconds, params Vector3[] points)
        => Add(o, TweenProperty.Position, new Vector4(points[^1], 0), seconds, new PathMotion(points));

    public static Tween MoveLocalAlong(this SceneObject o, float seconds, params Vector3[] points)
        => Add(o, TweenProperty.LocalPosition, new Vector4(points[^1], 0), seconds, new PathMotion(points));

    public static Tween ScaleTo(this SceneObject o, Vector3 scale, float seconds = 1)
        => Change(o, TweenProperty.Scale, new Vector4(scale, 0), seconds);

    public static Tween ScaleTo(this SceneObject o, float scale, float seconds = 1)
        => Change(o, TweenProperty.Scale, new Vector4(scale, scale, scale, 0), seconds);

    /// <summary>To a rotation about z in degrees; more than 360 turns several times.</summary>
    public static Tween TurnTo(this SceneObject o, float degrees, float seconds = 1)
        => Change(o, TweenProperty.Angles, new Vector4(0, 0, degrees, 0), seconds).Only(Axes.Z);

    public static Tween TurnTo(this SceneObject o, Vector3 degrees, float seconds = 1)
        => Change(o, TweenProperty.Angles, new Vector4(degrees, 0), seconds);

    /// <summary>To an anchored position.</summary>
    public static Tween MoveAnchoredTo(this SceneObject o, Vector3 place, float seconds = 1)
        => Change(o, TweenProperty.Anchored, new Vector4(place, 0), seconds);

    /// <summary>To an opacity: of the object's group, or else of its own picture or text.</summary>
    public static Tween FadeTo(this SceneObject o, float alpha, float seconds = 1)
        => Change(o, TweenProperty.Alpha, new Vector4(alpha, 0, 0, 0), seconds);

    public static Tween PunchScale(this SceneObject o, Vector3 amount, float seconds, int vibrations = 10, float elasticity = 1)
        => Punch(o, TweenProperty.Scale, amount, seconds, vibrations, elasticity);

    public static Tween PunchAngle(this SceneObject o, float degrees, float seconds, int vibrations = 10, float elasticity = 1)
        => Punch(o, TweenProperty.Angles, new Vector3(0, 0, degrees), seconds, vibrations, elasticity);

    public static Tween ShakePosition(this SceneObject o, Vector3 strength, float seconds, int vibrations = 10, float randomness = 90, bool fadesOut = true)
        => Shake(o, TweenProperty.LocalPosition, strength, seconds, vibrations, randomness, fadesOut);

    public static Tween ShakeAngle(this SceneObject o, float degrees, float seconds, int vibrations = 10, float randomness = 90, bool fadesOut = true)
        => Shake(o, TweenProperty.Angles, new Vector3(0, 0, degrees), seconds, vibrations, randomness, fadesOut);

    /// <summary>Tweens any property.</summary>
    internal static Tween Change(this SceneObject o, TweenProperty property, Vector4 target, float seconds = 1)
        => Add(o, property, target, seconds, null);

    /// <summary>Plays the authored tweens of that id from their beginning: on this object, or also on all active ones below it.</summary>
    public static void RestartTween(this SceneObject o, [NamesContent(ContentKind.Tween)] string id, bool below = false)
    {
        foreach (var tween in below ? o.GetAllBelow<TweenAnimation>() : o.GetAll<TweenAnimation>())
        {
            if (tween.Id == id)
                tween.Restart();
        }
    }

    /// <summary>Ends all tweens of this object where they are.</summary>
    public static void StopTweens(this SceneObject o, bool below = false) => o.World.Tweens.Stop(o, below);

    public static bool IsTweened(this SceneObject o) => o.World.Tweens.IsTweened(o);

    private static Tween Punch(SceneObject o, TweenProperty property, Vector3 amount, float seconds, int vibrations, float elasticity)
        => Add(o, property, Vector4.Zero, seconds, new PunchMotion(amount, vibrations, elasticity)).Relative();

    private static Tween Shake(SceneObject o, TweenProperty property, Vector3 strength, float seconds, int vibrations, float randomness, bool fadesOut)
        => Add(o, property, Vector4.Zero, seconds, new ShakeMotion(o.World.Looks, strength, vibrations, randomness, fadesOut)).Relative();

    private static Tween Add(SceneObject o, TweenProperty property, Vector4 target, float seconds, Motion? motion)
        => o.World.Tweens.Add(new Tween(o, property, null, target, seconds, motion));
}
