namespace Tundrelle.Game.Screens.Map.Lands.Particles;

/// <summary>Ends a one-shot effect a few seconds after each showing: hides it, destroys it, or returns it to its parent.</summary>
[Dormant("no template has it")]
public sealed class EpisodeParticleDespawn : Component
{
    /// <summary>With 0 the effect never ends by itself.</summary>
    public float Duration { get; set; } = 3;

    public bool doDestroyObject { get; set; }

    /// <summary>At the end it moves under <see cref="parent"/> and stays shown.</summary>
    public bool SetParentAfterCompletion { get; set; }

    /// <summary>It moves under <see cref="parent"/> when it is hidden.</summary>
    public bool setparentOnDisable { get; set; }

    /// <summary>Where it returns; by default where it was first shown.</summary>
    public SceneObject? parent { get => field.Live(); set; }

    protected override void OnCreate() => parent ??= Object.Parent;

    protected override void OnEnable()
    {
        if (Duration != 0)
            Start(DisableThisObject());
    }

    /// <summary>Also when an ancestor is hidden, so that the effect does not play again with it.</summary>
    protected override void OnDisable()
    {
        Object.Active = false;
        if (setparentOnDisable && parent is not null)
            Object.SetParent(parent);
    }

    private IEnumerator<Wait> DisableThisObject()
    {
        yield return Wait.Seconds(Duration);
        if (doDestroyObject)
            Object.Destroy();
        else if (SetParentAfterCompletion)
            Object.SetParent(parent);
        else
            Object.Active = false;
    }
}
