using Tundrelle.Engine.Binding;
using Tundrelle.Game.Screens.Menu;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Accounts.Legal;

/// <summary>Covers the menu while an erasure is pending. The player either cancels it or leaves the game.</summary>
public sealed class ErasureNotice : ErasureWindow, IEveryTick
{
    private const float OpenDelay = 0.5f;

    private bool _wasPending;

    [Bound]
    public void OnCancleErasureButtonPressed() => Answer(() => Submit(ErasureRequest.Cancel, Close), Delay);

    [Bound]
    public void OnQuitButtonPressed() => Answer(OfferToQuit, Delay);

    public override bool OnBackButton()
    {
        if (IsBusy)
            return false;
        if (ErasureRequest.Deadline is null)
            return true;
        OfferToQuit();
        return false;
    }

    /// <summary>Closes the notice when a cancellation comes late, or from another device.</summary>
    public void Tick()
    {
        if (_wasPending && ErasureRequest.Deadline is null && !IsBusy && StackManager.instance.PeekScreen() == Object)
            Close();
    }

    internal static void checkForErasureData(MainScene menu)
    {
        if (ErasureRequest.Deadline is not null)
            menu.Later(OpenDelay, static () => Open(nameof(ErasureNotice)));
    }

    protected override void OnFirstFrame()
    {
        _wasPending = ErasureRequest.Deadline is not null;
        ErasureRequest.OnNoticeShown();
        DataErasure.instance.CheckErasureData();
    }

    private static void OfferToQuit() => Open("QuitConfirm-Game");
}
