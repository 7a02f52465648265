using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Accounts.Legal;

/// <summary>Tells of an erasure that was requested on another device. <see cref="ErasureNotice"/> does so now, and lets the player cancel.</summary>
public sealed class GDPR_DeleteNotice : ErasureWindow
{
    [Bound]
    public void OnNoButtonPressed() => Answer(Close, 0.4f);
}
