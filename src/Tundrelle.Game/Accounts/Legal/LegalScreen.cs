using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Accounts.Legal;

/// <summary>Leads to the erasure request. Its links to the privacy policy and the terms are a separate part.</summary>
public sealed class LegalScreen : Popup
{
    [Bound]
    public void OnCloseButtonPressed() => Answer(Close, 0.4f);

    [Bound]
    public void OnDeleteRequestButtonPressed() => Answer(() => GiveWayTo(nameof(ErasureDataRequest)), 0.3f);
}
