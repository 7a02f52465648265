using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Screens.Avatar;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Social.Demo;

/// <summary>What the sample network shows in place of a real one's dialogs.</summary>
public sealed class SampleSheet : Sheet
{
    public Label Heading { get; set; } = null!;

    public Label Message { get; set; } = null!;

    public Label ConfirmCaption { get; set; } = null!;

    /// <summary>Holds the pictures of the people concerned.</summary>
    public SceneObject Faces { get; set; } = null!;

    /// <summary>Stands for the picture of a post.</summary>
    public SceneObject Banner { get; set; } = null!;

    internal static void AskToLogIn(string name, int avatar, Action<bool> answer)
        => Ask(name, LocaleManager.instance.GetTextFromID("txt_sampleLogin"), [avatar], "txt_fb_login", answer);

    internal static void AskToSend(string title, string message, IReadOnlyList<int> avatars, Action<bool> answer)
        => Ask(title, message, avatars, "txt_send", answer);

    internal static void AskToShare(SharedLink link, Action<bool> answer) => Ask(link.Title, link.Message, [], "txt_share", answer);

    private static void Ask(string heading, string message, IReadOnlyList<int> avatars, [NamesContent(ContentKind.Text)] string caption, Action<bool> answer)
    {
        var sheet = Open<SampleSheet>("Screens/SampleNetworkSheet", () => answer(true), () => answer(false));
        (sheet.Heading.Text, sheet.Message.Text) = (Label.Literal(heading), Label.Literal(message));
        sheet.ConfirmCaption.setTextWithID(caption);
        sheet.Banner.Active = avatars.Count == 0;
        foreach (var (index, face) in sheet.Faces.Children.Index())
        {
            face.Active = index < avatars.Count;
            if (face.Active)
                face.Get<Image>()!.Picture = UserAvatar.PictureOf(avatars[index]);
        }
    }
}
