using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Rewards;

/// <summary>The girl who presents a reward window. Each layout has a figure of its own.</summary>
public sealed class Hostess : Component
{
    public void Cheer()
    {
        foreach (var figure in Object.GetAllBelow<Skeleton>())
            figure.Play("Girl_Dance_loop", loops: true);
    }
}
