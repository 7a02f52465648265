using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Events.Slots;

/// <summary>An emblem that flies into a tournament's button or box, and is gone.</summary>
public sealed class SlerpTournamentStar : Component
{
    /// <summary>From <see cref="startAnimation"/> to the arrival.</summary>
    public const float Seconds = RiseSeconds + DiveSeconds;

    private const float RiseSeconds = 1, DiveSeconds = 1.25f, HopSeconds = 0.3f;
    private const float LandingScale = 0.35f, HopScale = 0.6f;

    /// <summary>Between the emblems of a group in the middle of the view.</summary>
    private const float Spacing = 1.1f;

    /// <summary>Makes an emblem at a world position, too small to be seen until it flies.</summary>
    public static SlerpTournamentStar Spawn(SceneObject parent, [NamesContent(ContentKind.Picture)] string picture, Vector3 place)
    {
        var emblem = parent.World.Spawn("Parts/Leagues/FlyingEmblem", parent);
        emblem.Get<Image>()!.PictureName = picture;
        emblem.Position = place with { Z = parent.Position.Z };
        return emblem.Get<SlerpTournamentStar>()!;
    }

    /// <summary>Grows while it swings to the middle of the view, and dives from there.</summary>
    /// <param name="count">Its place in a group of three, from 1.</param>
    /// <param name="doScaleButton">The target pulses when it arrives.</param>
    public void startAnimation(SceneObject target, int count, bool doScaleButton = true)
    {
        var middle = new Vector3((count - 2) * Spacing, 0, Object.Position.Z);
        Object.ScaleTo(1, RiseSeconds).Ease(Ease.OutBack);
        Object.MoveTo(middle, RiseSeconds).Ease(Ease.InOutSine).OnEnd(() =>
        {
            Object.Parent!.PlaySound("StarWoosh");
            Dive(target, DiveSeconds, doScaleButton);
        });
    }

    /// <summary>Pops up where it stands, and dives from there.</summary>
    public void Hop(SceneObject target, float seconds) => Object.ScaleTo(HopScale, HopSeconds).Ease(Ease.OutBack).OnEnd(() => Dive(target, seconds, doScaleButton: true));

    /// <summary>Ends the flight when its screen closes, so that it does not resume at the next showing.</summary>
    protected override void OnDisable() => Object.Destroy();

    private void Dive(SceneObject target, float seconds, bool doScaleButton)
    {
        var dip = Object.Position + new Vector3(0.5f, -0.75f, 0);
        Object.ScaleTo(LandingScale, seconds).Ease(Ease.InBack);
        Object.MoveAlong(seconds, dip, target.Position with { Z = dip.Z }).Ease(Ease.InCubic).OnEnd(() =>
        {
            Object.Parent!.PlaySound("StarHit");
            if (!World.IsHeadless)
                ParticleSpawner.ParticlePool.Spawn("star_level_map", place: Object.Position);
            if (doScaleButton && target.Live() is not null)
            {
                target.LocalScale = new(1.35f);
                target.ScaleTo(1, 0.4f).Ease(Ease.OutBounce);
            }
            Object.Destroy();
        });
    }
}
