using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Board.Elements.SmallYeti;

/// <summary>Plays the clips of a small yeti, on a cell or in a cage, and chains them back to "Idle".</summary>
public abstract class SmallYetiCharacter : Component
{
    protected const string Idle = "Idle";
    private const float LaughDelay = 0.5f;

    /// <summary>An idle variation plays when this many clips have finished since enabling, if the last was "Idle".</summary>
    private const int VariationAfter = 3;

    private int _loopCount;

    private Skeleton Skeleton => Get<Skeleton>()!;

    /// <summary>Plays a clip once; "Idle" loops. Without a window nothing plays.</summary>
    public void PlaySmallYetiAnimation([NamesContent(ContentKind.Clip, "small-yeti/")] string name)
    {
        if (!IsRunning || World.IsHeadless)
            return;
        Skeleton.Play(name, loops: name == Idle);
        if (LaughsIn(name))
            Later(LaughDelay, () => Object.PlaySound("smallYetiLaughSound"));
    }

    protected abstract bool LaughsIn(string clip);

    /// <summary>The clip that follows a finished one, or null to stay in its last pose.</summary>
    protected abstract string? After(string clip);

    protected abstract string IdleVariation();

    protected override void OnEnable()
    {
        _loopCount = 0;
        Skeleton.Completed += OnAnimationComplete;
    }

    protected override void OnDisable() => Skeleton.Completed -= OnAnimationComplete;

    private void OnAnimationComplete(string clip)
    {
        _loopCount++;
        string? next = clip != Idle ? After(clip) : _loopCount == VariationAfter ? IdleVariation() : null;
        if (next is not null)
            PlaySmallYetiAnimation(next);
    }
}
