namespace Tundrelle.Game.Board.Motion.Gestures;

/// <summary>Enlarges and brightens the candy while the pointer holds it.</summary>
internal sealed class Hold : Gesture
{
    private const float RiseSeconds = 0.07f;
    private const float FallSeconds = 0.16f;
    private const float Nearer = 0.12f;
    private const float Light = 0.14f;

    private float _released = float.MaxValue;

    public void Release() => _released = Math.Min(_released, Time);

    public override bool Show(ref CandyPose pose)
    {
        float back = _released == float.MaxValue ? 0 : Eased(_released, FallSeconds, Ease.OutBack);
        float near = Eased(0, RiseSeconds, Ease.OutQuad) * (1 - back);
        pose.Scale *= 1 + Nearer * near;
        pose.IsInFront |= near > 0;
        pose.Glow = Math.Max(pose.Glow, Light * near);
        return back < 1 || Time < _released + FallSeconds;
    }
}
