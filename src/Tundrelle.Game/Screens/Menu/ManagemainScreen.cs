using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Menu;

/// <summary>Starts the menu music shortly after the menu has appeared.</summary>
public sealed class ManagemainScreen : Component
{
    private const float MusicDelay = 0.5f;

    protected override void OnEnable() => Later(MusicDelay, GameUIController.instance.PlayMenuMusic);

    protected override void OnDisable() => CancelCalls();
}
