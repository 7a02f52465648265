using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Shop.Windows;

/// <summary>A window of the shop. A level is paused from the first of them until the last has gone.</summary>
public abstract class ShopPopup : Popup, IPausesLevel
{
    [Bound]
    public void OnClosePressed() => Answer(Close);

    protected override void OnEnable() => PlayState.isGamePaused = true;

    protected override void OnDisable() => StackManager.instance.ResumeLevelAfter(Object);
}
