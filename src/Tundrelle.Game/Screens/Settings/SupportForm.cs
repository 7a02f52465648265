using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Settings;

/// <summary>A form whose message goes to the support.</summary>
public abstract class SupportForm : Form
{
    protected const float DisabledAlpha = 0.6f;

    protected static void EnableSending(Button send, bool isEnabled)
    {
        send.IsInteractable = isEnabled;
        send.Object.GetOrAdd<OpacityGroup>().Alpha = isEnabled ? 1 : DisabledAlpha;
    }

    /// <summary>Closes the form once the message is stored.</summary>
    protected void SendQuery(string email, string topic, string message)
        => Submit(then => DataBaseManager.instance.InsertSupportData(email, message, topic, status => then(status == RequestStatus.Success)), Close);

    /// <summary>Without a support another try would fail too, so the message gives the reason.</summary>
    protected override void OnFailed()
    {
        if (DataBaseManager.HasSupport)
            base.OnFailed();
        else
            StackManager.instance.ShowMessage("txt_support", "txt_support_none");
    }
}
