namespace Tundrelle.Game.Screens.Map.Lands.Ornaments;

/// <summary>Shows two of its three children, chosen anew each time it is enabled.</summary>
public sealed class s_ActiveRandomParticle : TimedOrnament
{
    private const float Delay = 0.7f;
    private const int Choices = 3;

    protected override void OnEnable()
    {
        base.OnEnable();
        for (int i = 0; i < Object.Children.Count; i++)
            Object.Children[i].Active = false;
    }

    protected override void Pose()
    {
        if (!Passed(Delay))
            return;
        int hidden = World.Looks.Range(0, Choices);
        for (int i = 0; i < Choices; i++)
            Object.Children[i].Active = i != hidden;
    }
}
