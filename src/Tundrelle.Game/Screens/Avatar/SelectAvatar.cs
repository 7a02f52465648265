using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Avatar;

/// <summary>The popup in which the player picks an avatar and types a name. Nothing changes until they save.</summary>
public sealed class SelectAvatar : Popup
{
    private sealed class Shared
    {
        public Action? DataChanged;
    }

    private int _chosen;
    private string _nameBefore = "";

    /// <summary>The player has saved the popup.</summary>
    public static event Action OnDataChanged
    {
        add => World.Current.Shared<Shared>().DataChanged += value;
        remove => World.Current.Shared<Shared>().DataChanged -= value;
    }

    /// <summary>The hidden button that is copied for each avatar; its child "badge" marks the chosen one.</summary>
    public SceneObject? frameContainer { get => field.Live(); set; }

    public SceneObject? ScrollContent { get => field.Live(); set; }

    public TextField? nameField { get => field.Live(); set; }

    /// <summary>Empties the name; shown while there is one.</summary>
    public SceneObject? clearButton { get => field.Live(); set; }

    public Image? selectedAvatarSprite { get => field.Live(); set; }

    private string TypedName => nameField?.Text.Trim() ?? "";

    public void OnAvatarButtonClicked(int id)
    {
        if (!InputController.canInput || ButtonOf(id) is null)
            return;
        GameUIController.instance.PlayButtonTapSound(ButtonTypes.None);
        Choose(id);
        selectedAvatarSprite?.Object.RestartTween("pick");
    }

    [Bound]
    public void ClearName()
    {
        nameField?.Text = "";
        nameField?.Focus();
        ShowClearButton();
    }

    /// <summary>Does nothing while the field is blank.</summary>
    [Bound]
    public void OnSaveButtonPressed()
    {
        if (TypedName is { Length: > 0 } name)
            Answer(() => SaveDetails(name));
    }

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close);

    protected override void OnFirstFrame()
    {
        foreach (var (id, picture) in UserAvatar.lst_avatarImages)
        {
            var button = frameContainer!.Clone(ScrollContent);
            button.Name = $"avatar_{id}";
            button.Active = true;
            button.Get<Image>()!.Picture = picture;
            button.Get<Button>()!.Clicked += _ => OnAvatarButtonClicked(id);
        }
        Choose(UserProfile.avatarId);
        nameField?.Text = UserProfile.instance?.GetUserNameAvatar() ?? "";
        _nameBefore = TypedName;
        nameField?.Changed += _ => ShowClearButton();
        ShowClearButton();
    }

    private void ShowClearButton() => clearButton?.Active = nameField?.Text.Length > 0;

    private SceneObject? ButtonOf(int id) => ScrollContent?.Find($"avatar_{id}");

    private void Choose(int id)
    {
        ButtonOf(_chosen)?.Find("badge")?.Active = false;
        ButtonOf(id)?.Find("badge")?.Active = true;
        selectedAvatarSprite?.Picture = UserAvatar.PictureOf(id);
        _chosen = id;
    }

    private void SaveDetails(string name)
    {
        var stored = World.Preferences;
        bool hasSocialLook = SocialAccount.isUserLoggedIn && UserProfile.instance?.isInternetAvailable() == true;
        bool isNewAvatar = _chosen != UserProfile.avatarId || hasSocialLook;
        bool isNewName = name != _nameBefore;
        if (isNewAvatar)
            stored.SetInt(StoredKeys.AvatarId, UserProfile.avatarId = _chosen);
        if (hasSocialLook)
            stored.SetInt(StoredKeys.OverwriteUserImage, 1);
        if (isNewName)
            UserProfile.instance?.SetUserName(name);
        if (isNewName && hasSocialLook)
            stored.SetInt(StoredKeys.OverwriteUserName, 1);
        if (isNewAvatar || isNewName)
        {
            stored.SetInt(StoredKeys.SetAvatarByUser, 1);
            DataBaseManager.instance.SetPlayersAvatarId(UserProfile.avatarId);
        }
        World.Shared<Shared>().DataChanged?.Invoke();
        Close();
    }
}
