using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Consent;

/// <summary>Asks whether personalised adverts are really to be turned off. Yes also closes the window that asked.</summary>
public abstract class AdsRefusal : Popup
{
    private const float Delay = 0.4f;

    public SceneObject? Opener { get => field.Live(); set; }

    protected bool isAgree { get; private set; }

    [Bound]
    public void OnYesButtonPressed() => Answer(Refuse, Delay);

    [Bound]
    public void OnNoButtonPressed() => Answer(Close, Delay);

    /// <summary>The record holds the refusal; both windows are still open.</summary>
    protected virtual void OnRefused() { }

    private void Refuse()
    {
        isAgree = true;
        GDPRController.instance.ChoosePersonalizedAds(false);
        OnRefused();
        Close();
        if (Opener is { } opener)
            StackManager.instance.Close(opener);
    }
}
