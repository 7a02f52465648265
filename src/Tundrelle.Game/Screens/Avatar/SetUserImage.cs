using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Avatar;

/// <summary>Shows the player's picture and name, and follows their changes.</summary>
public sealed class SetUserImage : Component
{
    private const int ShortNameLength = 7;

    /// <summary>By default the image of its own object.</summary>
    public Image? imgUser { get => field.Live() ?? Get<Image>(); set; }

    public Label? txtUserName { get => field.Live(); set; }

    /// <summary>Shortens a long name.</summary>
    public bool doWrapName { get; set; }

    /// <summary>Shows the social network's picture, unless the player chose an avatar while logged in.</summary>
    public void setImage() => imgUser?.Picture
        = (World.Preferences.GetInt(StoredKeys.OverwriteUserImage) == 0 ? SocialAccount.MePicture : null) ?? UserAvatar.PictureOf(UserProfile.avatarId);

    public void setUserName()
    {
        var name = new StringInfo(UserProfile.instance?.GetUserName(false) ?? "");
        bool isCut = doWrapName && name.LengthInTextElements > ShortNameLength;
        txtUserName?.Text = Label.Literal(isCut ? name.SubstringByTextElements(0, ShortNameLength) + ".." : name.String);
    }

    protected override void OnEnable()
    {
        SelectAvatar.OnDataChanged += Refresh;
        SocialAccount.Changed += Refresh;
        DataBaseManager.instance.SyncCompleted += Refresh;
        Refresh();
    }

    protected override void OnDisable()
    {
        SelectAvatar.OnDataChanged -= Refresh;
        SocialAccount.Changed -= Refresh;
        DataBaseManager.instance.SyncCompleted -= Refresh;
    }

    private void Refresh()
    {
        setImage();
        setUserName();
    }
}
