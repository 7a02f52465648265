using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Elements.SmallYeti;

/// <summary>Shows a small yeti on the board: the character, his health bar, and the trail of his jumps.</summary>
public sealed class SmallYetiView : Component
{
    /// <summary>How long he sways before he drops off the board.</summary>
    public const float SwaySeconds = 0.5f;
    public const float DropSeconds = 2;

    private const float LaughsAfter = 1;
    private const float HopSeconds = 0.5f;
    private const float RestSeconds = 3;

    /// <summary>From his first jump on he is drawn over the snow around him.</summary>
    private const int AirborneOrder = CellView.CoverOrder + 5;

    public SmallYetiAnimationController? Character { get => field.Live(); set; }

    /// <summary>Holds one pip for each hit that he takes, in the order in which they are shown.</summary>
    public SceneObject? Pips { get => field.Live(); set; }

    public SceneObject? HealthBar { get => field.Live(); set; }

    public SceneObject? Trail { get => field.Live(); set; }

    public void Play([NamesContent(ContentKind.Clip, "small-yeti/")] string clip) => Character?.PlaySmallYetiAnimation(clip);

    public void Flinch(string? clip)
    {
        if (clip is not null)
            Play(clip);
        Object.RestartTween("shake");
    }

    public void ShowHealth(int health) => Pips!.Children[health].ScaleTo(0, 0.2f).Ease(Ease.InBack);

    /// <summary>While the warning is on he hops on the spot: he will jump at the end of the next move.</summary>
    public void Warn(bool isOn)
    {
        Stop(nameof(SmallYetiJumpAnimation));
        if (isOn)
            Start(nameof(SmallYetiJumpAnimation), SmallYetiJumpAnimation());
    }

    public void ShowInFlight(bool isInFlight)
    {
        HealthBar!.Active = !isInFlight;
        Trail!.Active = isInFlight;
    }

    public void Raise() => Character!.Get<Skeleton>()!.SortingOrder = AirborneOrder;

    /// <summary>He leaves his candy, which goes back to the spare ones, and drops out of the window.</summary>
    public void Fall(SceneObject board)
    {
        Warn(false);
        Raise();
        HealthBar!.Active = false;
        Play("Fall_Down");
        Object.SetParent(board, keepWorld: true);
        Object.MoveLocalTo(Object.LocalPosition with { Y = -50 }, DropSeconds).Ease(Ease.InCubic).After(SwaySeconds);
        Object.TurnTo(-300, DropSeconds).Ease(Ease.InSine).After(SwaySeconds);
        Object.Destroy(SwaySeconds + DropSeconds);
    }

    protected override void OnCreate() => Later(LaughsAfter, () => Play("Devil_Laugh"));

    /// <summary>He keeps still while a move is played out.</summary>
    private IEnumerator<Wait> SmallYetiJumpAnimation()
    {
        while (true)
        {
            yield return Wait.Until(static () => InputController.canInput);
            Play("Jump_For_Move");
            yield return Wait.Seconds(HopSeconds);
            Play("Jump_For_Move_1");
            yield return Wait.Seconds(RestSeconds);
        }
    }
}
