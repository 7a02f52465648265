using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Rewards.Gifts;

/// <summary>A popup of the gift event.</summary>
public abstract class GiftWindow : Component
{
    protected static LevelGiftEventController Gifts => LevelGiftEventController.instance;

    [Bound]
    public void OnOkPressed() => GameUIController.instance.AnswerTap(this, OnClose);

    protected void OnClose() => StackManager.instance.Close(Object);
}
