using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Reviews;

/// <summary>Sends the player's suggestions to the maker's web server.</summary>
public sealed class ReviewFeedback : Form
{
    public TextField Comment { get; set; } = null!;

    /// <summary>The mark of a blank comment.</summary>
    public SceneObject ContentFailed { get; set; } = null!;

    public static bool CanSend => WebServer.IsReachable && !IpAddressManager.instance.blockLoggingData;

    [Bound]
    public void OnValueChange() => ContentFailed.Active = false;

    [Bound]
    public void OnSendPressed() => Answer(() =>
    {
        ContentFailed.Active = string.IsNullOrWhiteSpace(Comment.Text);
        if (!ContentFailed.Active)
            Submit(then => UserProfile.instance?.CallCommnetFunc(Comment.Text, then), Thank);
    });

    protected override void OnFirstFrame() => Comment.Focus();

    private void Thank()
    {
        Close();
        if (StackManager.instance.PeekScreen() is not { } below)
            return;
        below.PlaySound("reviewSent");
        CustomToast.Show(below, "txt_feedback_sent");
    }
}
