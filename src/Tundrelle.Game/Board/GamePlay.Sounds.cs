using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Board;

public sealed partial class GamePlay
{
    /// <summary>Plays a sound of the board.</summary>
    /// <param name="limit">At most once in a step of the cascade.</param>
    public void PlayClip([NamesContent(ContentKind.Sound)] string CurrentClip, float Delay = 0, bool limit = false)
    {
        if (Pass.doneAudios.Contains(CurrentClip))
            return;
        if (limit)
            Pass.doneAudios.Add(CurrentClip);
    }
}
