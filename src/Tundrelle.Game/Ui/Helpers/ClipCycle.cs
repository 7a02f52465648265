using Tundrelle.Engine.Animation;

namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Plays clips of the character on its object one after another, and then again from the first.</summary>
public sealed class ClipCycle : Decoration
{
    private int _next;

    public string[] Clips { get; set; } = [];

    private Skeleton Character => Get<Skeleton>()!;

    protected override void OnEnable()
    {
        _next = 0;
        Character.Completed += PlayNext;
        PlayNext("");
    }

    protected override void OnDisable() => Character.Completed -= PlayNext;

    private void PlayNext(string ended)
    {
        if (Clips.Length > 0)
            Character.Play(Clips[_next++ % Clips.Length]);
    }
}
