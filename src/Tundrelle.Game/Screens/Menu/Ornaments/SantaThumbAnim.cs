namespace Tundrelle.Game.Screens.Menu.Ornaments;

/// <summary>Bobs its object for a second, and rests for two.</summary>
public sealed class SantaThumbAnim : Decoration
{
    private const float BobSeconds = 0.25f;

    /// <summary>In canvas units.</summary>
    private static readonly Vector3 s_bob = new(0, -5, 0);

    private Vector3? _rest;

    protected override void OnEnable() => Start(Bob());

    protected override void OnDisable() => Rest();

    private IEnumerator<Wait> Bob()
    {
        yield return Wait.Seconds(1);
        while (true)
        {
            _rest = Object.LocalPosition;
            Object.MoveLocalTo(s_bob, BobSeconds).Relative().Ease(Ease.Linear).Loop(-1, LoopKind.BackAndForth).ForLooks();
            yield return Wait.Seconds(1);
            Rest();
            yield return Wait.Seconds(2);
        }
    }

    private void Rest()
    {
        Object.StopTweens();
        if (_rest is { } place)
            Object.LocalPosition = place;
        _rest = null;
    }
}
