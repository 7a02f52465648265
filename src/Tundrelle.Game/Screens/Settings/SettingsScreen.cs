using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Avatar;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Start;
using Tundrelle.Game.Services;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Layout;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Screens.Settings;

/// <summary>The settings popup: the player's picture and name, language, privacy choices and ways to get help.</summary>
public sealed class SettingsScreen : Popup
{
    private const string Tick = "Image-icon-1/img-checkmark";

    public Image? languageFlag { get => field.Live(); set; }

    public Label? txt_appverstion { get => field.Live(); set; }

    public Label? txt_playerid { get => field.Live(); set; }

    public SceneObject? notificationContainer { get => field.Live(); set; }

    public SceneObject? consentContainer { get => field.Live(); set; }

    public SceneObject? AvatarContainer { get => field.Live(); set; }

    public SceneObject? PersonalizeContainer { get => field.Live(); set; }

    public SceneObject? LegalContainer { get => field.Live(); set; }

    /// <summary>This button and the next take turns; both are hidden where the window cannot change.</summary>
    public SceneObject? go_fullscreen { get => field.Live(); set; }

    public SceneObject? go_smallscreen { get => field.Live(); set; }

    private static string PlayerId => GDPRController.instance.GetEncryptedUniqueId(UserProfile.uniqueId);

    private static string FaqAddress => KeyManager.Instance.GetFieldValue_string("FaqURL", "");

    private bool AreNotificationsOn => World.Preferences.GetInt(Reminders.StoredSwitch, 1) == 1;

    [Bound]
    public void OnPersonlizedButtonPressed() => Answer(static () => Open("GDPR_PersonalizedOnOFF"), 0.3f);

    [Bound]
    public void OnLegalButtonPressed() => Answer(static () => Open("LegalScreen"), 0.4f);

    [Bound]
    public void OnAvatarButtonPressed()
    {
        if (!SocialAccount.isUserLoggedIn)
            Answer(() => GiveWayTo("UserAvatarSelection"), 0.35f);
    }

    [Bound]
    public void OnSelectLanguageButtonPressed() => Answer(OpenLanguages, 0);

    [Bound]
    public void OnRateButtonPressed() => Answer(static () => UserProfile.instance?.OpenApplicationReviewPage());

    [Bound]
    public void OnFAQButtonPressed() => Answer(() => World.Web.Open(FaqAddress));

    [Bound]
    public void OnSupportButtonPressed() => Answer(() => GiveWayTo("SupportScreen"), 0.4f);

    [Bound]
    public void OnRestorePurchasesButtonPressed() => Answer(OnRestoreButton, 0.5f);

    [Bound]
    public void OnCopyToClipboardPressed() => Answer(OnCopyToClipboard);

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close, 0.5f);

    [Bound]
    public void OnExitButtonPressed() => Answer(ExitEpisode, 0.7f);

    [Bound]
    public void OnNotificationPressed() => Answer(ToggleNotifications, 0);

    [Bound]
    public void OnConsentButtonPressed() => Answer(ToggleConsent, 0);

    [Bound]
    public void Game_FullScreen() => FillScreen(true);

    [Bound]
    public void Game_SmallScreen() => FillScreen(false);

    /// <summary>Fills the player's card. With a social login it shows that account and cannot be edited.</summary>
    public void OnAvatarChanged()
    {
        AvatarContainer?.Find("txt-userName")?.Get<Label>()?.Text = Label.Literal(UserProfile.instance?.GetUserName(true) ?? "");
        AvatarContainer?.Find("img-pencil")?.Active = !SocialAccount.isUserLoggedIn;
    }

    /// <summary>Closes this window and then the map below it, even a special one, from which the back key only leads to the regular map.</summary>
    public void CloseWithScreenBelow()
    {
        EpisodeScreenManager.OpenEpisode?.Leave();
        Close();
        // The drawer that opened this window would take the map's back action for itself.
        if (EpisodeScreen.instance?.SettingsPanel is { isPanelOpen: true } drawer)
            drawer.ToggleSettingsPanel();
        StackManager.instance.OnBackButtonPressed(true);
    }

    protected override void OnEnable()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.settings);
        SelectAvatar.OnDataChanged += OnAvatarChanged;
        SocialAccount.Changed += OnAvatarChanged;
        DataBaseManager.instance.SyncCompleted += OnSyncCompleted;
        World.View.Changed += ShowScreenButtons;
        ArrangeRows();
        ShowTexts();
        ShowTicks();
        OnAvatarChanged();
    }

    protected override void OnDisable()
    {
        SelectAvatar.OnDataChanged -= OnAvatarChanged;
        SocialAccount.Changed -= OnAvatarChanged;
        DataBaseManager.instance.SyncCompleted -= OnSyncCompleted;
        World.View.Changed -= ShowScreenButtons;
    }

    /// <summary>After a login this may be a different player.</summary>
    private void OnSyncCompleted()
    {
        ShowTexts();
        OnAvatarChanged();
    }

    private void ArrangeRows()
    {
        var languages = LocaleManager.instance;
        languageFlag?.Picture = languages.currentLocale?.languageFlag;
        languageFlag?.Object.Parent?.Active = languages.Offered.Count > 1;
        Object.FindBelow("btn-rate")?.Active = UserProfile.instance is { RateUsURL.Length: > 0 };
        Object.FindBelow("btn-faq")?.Active = FaqAddress.Length > 0;
        // While personalised adverts are off, their row stands near the top.
        if (GDPRController.UserGDPR_Data.ads_personalized_status)
            PersonalizeContainer?.MoveToFront();
        else
            PersonalizeContainer?.SiblingIndex = 1;
        go_fullscreen?.MoveToFront();
        go_smallscreen?.MoveToFront();
        LegalContainer?.MoveToFront();
        ShowScreenButtons();
    }

    /// <summary>F11 changes the window, too.</summary>
    private void ShowScreenButtons()
    {
        go_fullscreen?.Active = World.View.IsFullScreen == false;
        go_smallscreen?.Active = World.View.IsFullScreen == true;
    }

    /// <summary>
    /// A double-click's second click would hit what lies there afterwards, so the input gate closes for a while. The layout follows
    /// the window all the same.
    /// </summary>
    private void FillScreen(bool isWanted)
    {
        GameUIController.instance.OnButtonTap(World.Pointer.Clicked);
        World.View.IsFullScreen = isWanted;
        InputController.instance.DisableInputForDelay(GameUIController.TapPause);
        OrientationDetector.instance.UnlockOrientation(false);
    }

    private void ShowTexts()
    {
        var languages = LocaleManager.instance;
        txt_appverstion?.Text = $"V {KeyManager.Instance.Version}";
        txt_playerid?.Text = languages.currentLocale?.languageLocale == "EN" ? $"{languages.GetTextFromID("txtUserId")}: {PlayerId}" : PlayerId;
        txt_playerid?.Object.Parent?.Active = PlayerId.Length > 0;
    }

    private void ToggleNotifications()
    {
        World.Preferences.SetInt(Reminders.StoredSwitch, AreNotificationsOn ? 0 : 1);
        ShowTicks();
    }

    /// <summary>Without a remote cloud there is nothing to stop.</summary>
    private void ToggleConsent()
    {
        GDPRController.HasRefused = !GDPRController.HasRefused;
        ShowTicks();
        if (CloudLink.Current.IsRefused)
            StackManager.instance.ShowMessage("txt_consent", "txt_consent_withdrawn");
    }

    private void ShowTicks()
    {
        notificationContainer?.Find(Tick)?.Active = AreNotificationsOn;
        consentContainer?.Find(Tick)?.Active = !GDPRController.HasRefused;
    }

    private void OpenLanguages()
    {
        if (Get<WindowTransition>() is { } transition)
            (transition.doAnimateOnDespawn, transition.DespawnDelay) = (false, 0);
        GiveWayTo("SelectLanguage");
    }

    private static void OnRestoreButton()
    {
        if (RequireInternet())
            InAppDataManager.instance.RestorePurchase();
    }

    private void OnCopyToClipboard()
    {
        World.Clipboard.Text = PlayerId;
        CustomToast.Show(Object, "txt_copied");
    }

    private void ExitEpisode()
    {
        if (InputController.canInput)
            CloseWithScreenBelow();
    }
}
