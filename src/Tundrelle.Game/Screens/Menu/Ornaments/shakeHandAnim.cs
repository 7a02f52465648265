namespace Tundrelle.Game.Screens.Menu.Ornaments;

/// <summary>Waves its object by two degrees.</summary>
public sealed class shakeHandAnim : Decoration
{
    private const float Degrees = 2;

    protected override void OnEnable()
    {
        Object.LocalAngle = 0;
        Object.TurnTo(Degrees, 1).Ease(Ease.Linear).Loop(-1, LoopKind.BackAndForth).ForLooks();
    }

    protected override void OnDisable() => Object.StopTweens();
}
