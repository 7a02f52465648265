using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Screens.Hud.Characters;

/// <summary>Plays the clips of the mascot, which is the cat or the panda. Requests do nothing while it is hidden.</summary>
public sealed class CatAndPandaAnimatorController : Component
{
    private static readonly Clips s_cat = new("Cat_Idle", "Cat_Happy", "Cat_Extreme_Happy", "Sad", "Sad_Reverse");
    private static readonly Clips s_panda = new("panda idle", "panda_Happy", "panda_Extreme_Happy", "Panda Sad", "Panda Sad Reverse");

    private bool _loops;

    public bool IsPanda { get; set; }

    private Clips Own => IsPanda ? s_panda : s_cat;

    private Skeleton Mascot => Get<Skeleton>()!;

    public void PlayIdleAnimation() => StartAnimation(Own.Idle, loops: true);

    /// <summary>A short cheer. It does not interrupt the celebration of a won level.</summary>
    public void PlayHappyAnimation(bool shouldPlayInLoop = false)
    {
        if (Mascot.CurrentClip != Own.ExtremeHappy)
            StartAnimation(Own.Happy, shouldPlayInLoop);
    }

    public void PlayExtremeHappyAnimation() => StartAnimation(Own.ExtremeHappy, loops: true);

    public void PlaySadAnimation() => StartAnimation(Own.Sad, loops: false);

    public void PlaySadReverseAnimation() => StartAnimation(Own.SadReverse, loops: false);

    protected override void OnEnable() => Mascot.Completed += OnAnimationComplete;

    protected override void OnDisable() => Mascot.Completed -= OnAnimationComplete;

    private void StartAnimation(string clip, bool loops)
    {
        if (!IsRunning)
            return;
        _loops = loops;
        Mascot.Play(clip, loops);
    }

    private void OnAnimationComplete(string clip)
    {
        if (clip == Own.SadReverse)
            PlayHappyAnimation();
        else if (clip == Own.Happy && !_loops)
            PlayIdleAnimation();
    }

    private sealed record Clips(string Idle, string Happy, string ExtremeHappy, string Sad, string SadReverse);
}
