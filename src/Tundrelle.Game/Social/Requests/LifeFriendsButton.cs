using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Social.Requests;

/// <summary>A button that replaces a life popup with a friend picker, or asks for the login first.</summary>
public sealed class LifeFriendsButton : FriendsOnly
{
    [NamesContent(ContentKind.Template, StackManager.Folder)]
    public string Picker { get; set; } = "";

    [Bound]
    public void OnFriendsButtonPressed() => GameUIController.instance.AnswerTap(this, () =>
    {
        // Offline the popup stays below the message, for its other offers.
        if (FacebookManager.isInternetAvailable)
            StackManager.instance.Close(Object.GetAbove<WindowTransition>()!.Object);
        if (LoginToFacebook.Require())
            StackManager.instance.SpawnUIScreen(Picker);
    });
}
