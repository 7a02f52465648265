using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Accounts.Legal;

/// <summary>Tells of an erasure that was requested on another device.</summary>
public sealed class GDPR_DeleteNotice : ErasureWindow
{
    [Bound]
    public void OnNoButtonPressed() => Answer(Close, 0.4f);
}
