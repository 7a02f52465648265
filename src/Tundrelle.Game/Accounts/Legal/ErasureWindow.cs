using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Accounts.Legal;

/// <summary>A window that shows the deadline of the erasure, and may request or cancel it.</summary>
public abstract class ErasureWindow : Form
{
    protected const float Delay = 0.3f;

    public Label txtSetDate { get; set; } = null!;

    internal void ShowDeadline(DateTime deadline) => txtSetDate.Text = deadline.ToString("MMMM d, yyyy hh:mm tt 'UTC'", CultureInfo.InvariantCulture);

    protected override void OnEnable()
    {
        if (ErasureRequest.Deadline is { } deadline)
            ShowDeadline(deadline);
    }

    protected override void OnFailed() => StackManager.instance.ShowMessage("txt_note", "msg_internet");
}
