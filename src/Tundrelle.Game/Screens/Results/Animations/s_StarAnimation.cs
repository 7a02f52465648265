using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Results.Animations;

/// <summary>
/// Flies in up to three stars, its children "img-star-N", and replaces each with a hovering "starN". Places are in the units of its
/// object, in which a star is about one and a half wide.
/// </summary>
public sealed class s_StarAnimation : Component
{
    private const float FlightSeconds = 0.6f;
    private const float HoverSeconds = 3;

    /// <summary>A star flies from this far below the origin to this far above.</summary>
    private const float FlightHeight = 0.8f;
    private const float LandedScale = 0.8f;

    private static readonly Vector3[] s_places = [new(-1.68f, -0.42f, 0.06f), new(0.01f, -0.26f, 0.06f), new(1.67f, -0.42f, 0.06f)];

    public IEnumerator<Wait> StartStarAnimation(int starValue)
    {
        for (int number = 1; number <= Math.Clamp(starValue, 1, s_places.Length); number++)
        {
            var (star, landed) = (Flying(number), Land(number));
            star.Active = true;
            star.MoveLocalTo(star.LocalPosition with { Y = FlightHeight }, FlightSeconds).Ease(Ease.Linear).OnEnd(this, () => landed);
            star.ScaleTo(new Vector3(LandedScale, LandedScale, 1), 0.5f).After(0.4f).Ease(Ease.Linear);
            yield return Wait.Seconds(FlightSeconds);
        }
    }

    protected override void OnDisable() => Reset();

    private SceneObject Flying(int number) => Object.Find($"img-star-{number}")!;

    private SceneObject Hovering(int number) => Object.Find($"star{number}")!;

    private IEnumerator<Wait> Land(int starNumber)
    {
        yield return Wait.Seconds(0.2f);
        var star = Hovering(starNumber);
        bool isMiddle = starNumber == 2;
        Flying(starNumber).Active = false;
        star.Active = true;
        var rise = new Vector3(0, (isMiddle ? 0.05f : 0.1f) * (World.Looks.Coin() ? 1 : -1), 0);
        star.MoveLocalTo(star.LocalPosition + rise, HoverSeconds).After(World.Looks.Range(0, 2)).Ease(Ease.Linear).Loop(-1, LoopKind.BackAndForth);
        if (!isMiddle)
            star.TurnTo(0, HoverSeconds).Ease(Ease.Linear).Loop(-1, LoopKind.BackAndForth);
        Object.PlaySound("starSound");
    }

    private void Reset()
    {
        Object.StopTweens(below: true);
        for (int number = 1; number <= s_places.Length; number++)
        {
            var (flying, hovering) = (Flying(number), Hovering(number));
            flying.Active = hovering.Active = false;
            flying.LocalPosition = flying.LocalPosition with { Y = -FlightHeight };
            flying.LocalScale = Vector3.One;
            hovering.LocalPosition = s_places[number - 1];
        }
    }
}
