using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Settings;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Accounts.Legal;

/// <summary>The form that requests an erasure or, while one is pending, its summary.</summary>
public sealed class ErasureDataRequest : ErasureWindow, IWindowClosed
{
    private const float LeavePause = 1.5f;

    /// <summary>The form.</summary>
    public SceneObject Content_1 { get; set; } = null!;

    /// <summary>The summary.</summary>
    public SceneObject Content_2 { get; set; } = null!;

    protected override float TimeOutSeconds => Content_1.Active ? UserProfile.DefaultThresoldTime : base.TimeOutSeconds;

    [Bound]
    public void OnBackButtonPressed() => Answer(Close, Delay);

    [Bound]
    public void OnErasureDataRequestButtonPressed() => Answer(() => Submit(ErasureRequest.Make, () => GiveWayTo(nameof(ErasureDataRequest))), Delay);

    [Bound]
    public void OnCancleErasureReqButtonPressed() => Answer(() => Submit(ErasureRequest.Cancel, Close), Delay);

    /// <summary>Closing the summary closes the settings and, unless the erasure was cancelled, the map: the notice waits on the menu.</summary>
    public void OnWindowClosed()
    {
        if (!Content_2.Active || StackManager.instance.PeekScreen()?.Get<SettingsScreen>() is not { } settings)
            return;
        if (ErasureRequest.Deadline is null)
            StackManager.instance.Close(settings.Object);
        else
            settings.CloseWithScreenBelow();
        InputController.instance.DisableInputForDelay(LeavePause);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Content_2.Active = ErasureRequest.Deadline is not null;
        Content_1.Active = !Content_2.Active;

        string address = KeyManager.Instance.GetFieldValue_string("LegalEmail", "");
        var contact = (Content_2.Active ? Content_2 : Content_1).FindBelow("txt_desc-2")!;
        contact.Active = address.Length > 0;
        contact.Get<Label>()!.setTextWithID("txtGDPR_RequestSummaryDesc", new TextFormation("###", $"<b><color=#0731D7FF>{Label.Literal(address)}</color></b>"));
    }
}
