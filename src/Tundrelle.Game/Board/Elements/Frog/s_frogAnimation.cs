using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Board.Elements.Frog;

/// <summary>Plays the clips of one frog.</summary>
public sealed class s_frogAnimation : Decoration
{
    public bool JumpAnimationRunning { get; private set; }

    private StateMachine FrogAnim => Get<StateMachine>()!;

    /// <param name="delay">Seconds until it lands.</param>
    public void StartJumpAnimation(float delay)
    {
        JumpAnimationRunning = true;
        FrogAnim.SetTrigger("Frog_Jump1");
        Start(StartJumpOverAnimation(delay));
    }

    public void StartFaceAnimation() => FrogAnim.SetTrigger("FaceAnimation");

    /// <summary>A hop on the spot.</summary>
    public void StartJumpContinueAnimation() => FrogAnim.SetTrigger("Frog_continueJump");

    private IEnumerator<Wait> StartJumpOverAnimation(float delay)
    {
        yield return Wait.Seconds(delay);
        FrogAnim.SetTrigger("Frog_JumpOver");
        yield return Wait.Seconds(0.5f);
        JumpAnimationRunning = false;
    }
}
