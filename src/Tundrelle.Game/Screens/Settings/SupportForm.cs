using Tundrelle.Game.Cloud;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Settings;

/// <summary>A form that sends its message to support.</summary>
public abstract class SupportForm : Form
{
    /// <summary>Closes the form once the message is stored.</summary>
    protected void SendQuery(string email, string topic, string message)
        => Submit(then => DataBaseManager.instance.InsertSupportData(email, message, topic, status => then(status == RequestStatus.Success)), Close);

    /// <summary>If there is no support, another try would fail too, so the message gives the reason.</summary>
    protected override void OnFailed()
    {
        if (DataBaseManager.HasSupport)
            base.OnFailed();
        else
            StackManager.instance.ShowMessage("txt_support", "txt_support_none");
    }
}
