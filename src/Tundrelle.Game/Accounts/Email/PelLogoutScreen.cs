using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Accounts.Email;

/// <summary>Sums up the account's progress, and offers to log out or to change the password.</summary>
public sealed class PelLogoutScreen : Popup
{
    private const float Delay = 0.5f;

    public SceneObject ObjectiveContent { get; set; } = null!;

    public Label txt_email { get; set; } = null!;

    [Bound]
    public void OnLogOutPressed() => Answer(LogOut, Delay);

    [Bound]
    public void OnResetPasswordPressed() => Answer(() => GiveWayTo(nameof(PelResetPasswordScreen)), Delay);

    [Bound]
    public void OnClosePressed() => Answer(Close, Delay);

    protected override void OnFirstFrame()
    {
        int completed = UserProfile.lastUnlokedLevel - 1;
        txt_email.Text = Label.Literal(UserProfile.UserEmailId);
        Show("Text-LevelCompleted", $"{completed}");
        Show("Text-StarCollected", $"{UserProfile.levelDetails?.Sum(static level => (long)level.LevelStar) ?? 0}");
        Show("Text-TotalPlayed", $"{(UserProfile.TotalLevels > 0 ? completed * 100 / UserProfile.TotalLevels : 0)}%");
    }

    private void Show(string figure, string text) => ObjectiveContent.FindBelow(figure)!.Get<Label>()!.Text = text;

    private void LogOut()
    {
        AccountManager.instance.PelLogout();
        Close();
    }
}
