using Tundrelle.Game.Board.Motion;
using Tundrelle.Game.Board.Motion.Gestures;

namespace Tundrelle.Game.Board.Elements.Conveyor;

/// <summary>A candy travels on a belt. It leans back as the belt starts, and forwards as it stops.</summary>
/// <param name="isNew">It comes out of the machine and grows on its way.</param>
internal sealed class Ride(Vector2 from, Vector2 to, bool isNew) : Way
{
    public const float Seconds = 0.26f;

    private const float Lean = 9;

    public override float Left => Math.Max(0, Seconds - Time);

    public override Gesture Next => new Landing(0.4f);

    public override bool Show(ref CandyPose pose)
    {
        pose.Place = Vector2.Lerp(from, to, Eased(0, Seconds, isNew ? Ease.OutQuad : Ease.InOutSine));
        pose.Tilt = Lean * MathF.Sign(to.X - from.X) * MathF.Sin(MathF.Tau * Part(0, Seconds));
        // Over an object that stays, it passes in front.
        pose.IsInFront = Vector2.Distance(from, to) > 1.5f * GamePlay.ObjectBaseScale;
        if (isNew)
            pose.Scale *= Eased(0, Seconds, Ease.OutBack);
        return Time < Seconds;
    }
}
