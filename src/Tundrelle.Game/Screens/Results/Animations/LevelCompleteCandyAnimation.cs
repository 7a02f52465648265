using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Screens.Results.Animations;

/// <summary>Three candies, the children "object1" to "object3", spring from behind the panel to their places and bob there.</summary>
public sealed class LevelCompleteCandyAnimation : Decoration
{
    private const float SpringDelay = 0.2f;
    private const float SpringSeconds = 0.35f;
    private const float BobDelay = 0.6f;
    private const float BobDistance = 7;

    private static readonly Vector3 s_start = new(0, -108.3f, 0);
    private static readonly Vector3[] s_places = [new(-150, -200, 0), new(-205, -70, 0), new(230, -70, 0)];

    private IEnumerable<SceneObject> Candies => s_places.Select((_, index) => Object.Find($"object{index + 1}")).OfType<SceneObject>();

    /// <summary>Starts the bobbing anew after a moment.</summary>
    [Bound]
    [Dormant("the bobbing never ends by itself")]
    public void AfterCompletionOfObjectAnimation() => Later(SpringDelay, StartObjectMoveAnimation);

    protected override void OnEnable()
    {
        foreach (var candy in Candies)
            candy.LocalPosition = s_start;
        Later(SpringDelay, SetObjectPositions);
        Later(BobDelay, StartObjectMoveAnimation);
    }

    protected override void OnDisable()
    {
        CancelCalls();
        Object.StopTweens(below: true);
    }

    private void SetObjectPositions()
    {
        foreach (var (candy, place) in Candies.Zip(s_places))
            candy.MoveLocalTo(place, SpringSeconds).Ease(Ease.Linear);
    }

    private void StartObjectMoveAnimation()
    {
        foreach (var candy in Candies)
        {
            candy.StopTweens();
            var bob = new Vector3(0, World.Looks.Coin() ? BobDistance : -BobDistance, 0);
            candy.MoveLocalTo(candy.LocalPosition + bob, World.Looks.Range(0.9f, 1.1f)).Ease(Ease.Linear).Loop(-1, LoopKind.BackAndForth);
        }
    }
}
