using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>A popup of the gift event.</summary>
public abstract class GiftWindow : Popup
{
    protected static LevelGiftEventController Gifts => LevelGiftEventController.instance;

    [Bound]
    public void OnOkPressed() => Answer(Close);
}
