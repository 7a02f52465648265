using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Screens.Map.Lands.Ornaments;

/// <summary>A prop that moves, such as a landmark. It rests while it is far from the view.</summary>
public sealed class MovingProp : Decoration, IEveryTick
{
    /// <summary>The name of the clip that brings each to life.</summary>
    public const string Clip = "life";

    /// <summary>No prop reaches further from its foot: to the left and down, to the right and up.</summary>
    private static readonly Vector3 s_least = new(-270, -70, 0), s_most = new(270, 470, 0);

    private Skeleton Character => field ??= Get<Skeleton>()!;

    /// <summary>It wakes a window's height before it comes into view, so that its pictures, the largest of a land, are loaded by then.</summary>
    private bool IsNearView
    {
        get
        {
            var (least, most, view) = (Object.ToWorld(s_least), Object.ToWorld(s_most), World.View);
            return least.X < view.HalfWidth && most.X > -view.HalfWidth && least.Y < 3 * view.HalfHeight && most.Y > -3 * view.HalfHeight;
        }
    }

    /// <summary>Takes the place of a still picture.</summary>
    /// <param name="isOneOfMany">It begins somewhere in its clip, so as not to move in step with others like it.</param>
    public void Show(ClipSheet clips, in PlacedPicture prop, bool isOneOfMany)
    {
        var place = prop.Place.Translation;
        (Object.LocalPosition, Object.LocalScale) = (new Vector3(place, 0), new Vector3(prop.Place.M11, prop.Place.M22, 1));
        (Character.Character, Character.StartClip, Character.Color) = (clips, Clip, prop.Color);
        if (isOneOfMany && clips.Find(Clip) is { } life)
            Character.StartTime = Math.Abs(place.X + place.Y) % life.Seconds;
    }

    public void Tick() => Character.Enabled = IsNearView;

    /// <summary>Runs before the character starts, so one out of view costs nothing when its land wakes.</summary>
    protected override void OnEnable() => Tick();
}
