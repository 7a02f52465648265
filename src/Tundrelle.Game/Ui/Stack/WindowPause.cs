namespace Tundrelle.Game.Ui.Stack;

/// <summary>Pauses the level while its window is open; a window still playing its closing transition counts as closed.</summary>
internal sealed class WindowPause : Component
{
    protected override void OnEnable() => PlayState.SetPaused(this, true);

    protected override void OnDisable()
    {
        PlayState.SetPaused(this, false);
        if (!PlayState.isGamePaused)
            PlayState.OnMessageClosed();
    }
}
