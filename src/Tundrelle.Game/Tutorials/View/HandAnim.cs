namespace Tundrelle.Game.Tutorials.View;

/// <summary>Drags a hand from one cell to another and lifts it off, over and over, at a speed that ignores the time scale.</summary>
[Dormant("HandAnimation moves the hand of the lessons")]
public sealed class HandAnim : Component
{
    private const float RestSeconds = 0.5f;
    private const float DragSeconds = 1;
    private const float ReleaseSeconds = 0.5f;
    private const float Depth = -8;

    /// <summary>Runs until the hand is destroyed. The hand and both cells have the same parent.</summary>
    /// <param name="xValue">With <paramref name="yValue"/>, the hand's offset from a cell.</param>
    /// <param name="releaseX">With <paramref name="releaseY"/>, how far the hand moves as it lifts off.</param>
    public void StartHandAnim(SceneObject block1, SceneObject block2, SceneObject hand, float xValue, float yValue, float releaseX, float releaseY)
    {
        StopAll();
        Start(Drag(hand, Over(block1), Over(block2), new(releaseX, releaseY, 0)));

        Vector3 Over(SceneObject block) => new(block.LocalPosition.X + xValue, block.LocalPosition.Y + yValue, Depth);
    }

    private IEnumerator<Wait> Drag(SceneObject hand, Vector3 from, Vector3 to, Vector3 release)
    {
        while (true)
        {
            yield return Wait.RealSeconds(RestSeconds);
            if (hand.IsDestroyed)
                yield break;
            yield return Slide(hand, from, to, DragSeconds);
            if (hand.IsDestroyed)
                yield break;
            yield return Slide(hand, to, to + release, ReleaseSeconds);
        }
    }

    private Wait Slide(SceneObject hand, Vector3 from, Vector3 to, float seconds)
    {
        World.Tweens.Value(hand, 0, 1, seconds, way => hand.LocalPosition = Vector3.Lerp(from, to, way)).Ease(Ease.Linear).InRealTime();
        return Wait.RealSeconds(seconds);
    }
}
