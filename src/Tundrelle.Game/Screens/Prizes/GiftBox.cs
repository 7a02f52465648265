using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Screens.Prizes;

public enum GiftLook
{
    Wood,
    Silver,
    Gold,
    Pink,
    Blue,
    Green,
    Purple,
}

/// <summary>A gift box that rattles and opens. Its owner grants the reward and plays the sounds.</summary>
public sealed class GiftBox : Component
{
    /// <summary>Seconds from <see cref="Open"/> until the lid leaves.</summary>
    public const float BurstSeconds = 0.3f;

    /// <summary>Seconds of <see cref="Drop"/>.</summary>
    public const float FallSeconds = 0.5f;

    private const float FallHeight = 1400;

    /// <summary>From the middle of a level's button to a box on the map, which stands on the upper rim and leaves the number free.</summary>
    public static readonly Vector2 OnLevelButton = new(0, 84);

    public Image? body { get; set; }

    public Image? lid { get; set; }

    /// <summary>The rays behind the open box.</summary>
    public SceneObject? shine { get; set; }

    public SceneObject? burst { get; set; }

    /// <summary>The world position from which rewards leave the box.</summary>
    public Vector3 Mouth => burst!.Position;

    public GiftLook Look
    {
        set => (body!.PictureName, lid!.PictureName) = ($"gifts/box_{value}", $"gifts/lid_{value}");
    }

    private StateMachine Motion => Get<StateMachine>()!;

    /// <summary>Lets the marker of a box fall to its place on the map.</summary>
    public static void Drop(SceneObject marker, Ease ease, Action landed)
    {
        var place = marker.LocalPosition;
        marker.LocalPosition = place + new Vector3(0, FallHeight, 0);
        marker.MoveLocalTo(place, FallSeconds).Ease(ease).OnEnd(landed);
    }

    /// <summary>Rattles until the box is opened.</summary>
    public void Shake() => Motion.Play("Shake");

    public void Land() => Motion.Play("FallDown");

    public void Touch() => Motion.Play("Touch");

    /// <param name="isFestive">False opens it without rays and confetti.</param>
    public void Open(bool isFestive = true)
    {
        Motion.Play("Open");
        if (isFestive)
            Later(BurstSeconds, Celebrate);
    }

    /// <summary>Shows the box open, without the opening.</summary>
    public void ShowOpen() => ShowAtRest("Opened", shines: true);

    /// <param name="phase">From 0 to 1; keeps neighbouring boxes from moving in unison.</param>
    public void ShowClosed(float phase = 0) => ShowAtRest("Idle", shines: false, phase);

    private void ShowAtRest(string state, bool shines, float phase = 0)
    {
        CancelCalls();
        Motion.Play(state, phase);
        shine!.Active = shines;
        burst!.Active = false;
    }

    private void Celebrate() => shine!.Active = burst!.Active = true;
}
