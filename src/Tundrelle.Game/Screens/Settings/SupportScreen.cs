using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Settings;

/// <summary>The support form: an address, a topic and a message. Its fields are those of the template Parts/Forms/SupportForm.</summary>
public sealed class SupportScreen : SupportForm
{
    private const float Delay = 0.5f;
    private const float NoTopicAlpha = 0.75f;

    private static readonly string[] s_options = ["txt_support_topic", "txt_support_type1", "txt_support_type2", "txt_support_type3", "txt_support_type4"];

    public TextField EmailText => Part(nameof(EmailText)).Get<TextField>()!;

    public TextField MessageText => Part(nameof(MessageText)).Get<TextField>()!;

    /// <summary>Position 0 is the prompt; the topics follow.</summary>
    public DropDown dropdown => Part(nameof(dropdown)).Get<DropDown>()!;

    public Button SendButton => Part("btn-send").Get<Button>()!;

    public SceneObject EmailFailed => Part(nameof(EmailFailed));

    public SceneObject DropDownFailed => Part(nameof(DropDownFailed));

    public SceneObject ContentFailed => Part(nameof(ContentFailed));

    private bool HasEmail => IsEmail(EmailText.Text.Trim());

    private bool HasMessage => MessageText.Text.Length > 0;

    private bool HasTopic => dropdown.Index != 0;

    private bool IsValid => HasEmail && HasMessage && HasTopic;

    [Bound]
    public void Dropdown_ChangedIndex(int index)
    {
        dropdown.Caption?.Alpha = index == 0 ? NoTopicAlpha : 1;
        EnableSending(SendButton, IsValid);
    }

    /// <summary>Unmarks the corrected fields. With a topic the player may send, and so learn what else is missing.</summary>
    [Bound]
    public void OnValueChange()
    {
        EmailFailed.Active &= !IsValid;
        ContentFailed.Active &= !HasMessage;
        DropDownFailed.Active &= !HasTopic;
        EnableSending(SendButton, HasTopic);
    }

    [Bound]
    public void OnClosePressed() => Answer(Close, Delay);

    [Bound]
    public void OnSendPressed() => Answer(OnSend, Delay);

    protected override void OnFirstFrame()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.support_screen);
        if (!DataBaseManager.HasSupport)
            Part("txt-intro").Get<Label>()!.setTextWithID("txt_support_none");
        dropdown.Options = [.. s_options.Select(LocaleManager.instance.GetTextFromID)];
        Dropdown_ChangedIndex(0);
        EmailText.Focus();
    }

    private SceneObject Part(string name) => Object.FindBelow(name)!;

    private void OnSend()
    {
        if (!RequireInternet())
            return;
        (EmailFailed.Active, ContentFailed.Active, DropDownFailed.Active) = (!HasEmail, !HasMessage, !HasTopic);
        if (IsValid)
            SendQuery(EmailText.Text.Trim(), dropdown.Options[dropdown.Index], MessageText.Text);
    }
}
