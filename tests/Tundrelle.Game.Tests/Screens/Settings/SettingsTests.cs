using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Avatar;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.Settings;
using Tundrelle.Game.Tests.Screens.Menu;
using Tundrelle.Game.Ui.Forms;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Tests.Screens.Settings;

public class SettingsTests
{
    [Fact]
    public void Ticks_are_stored_and_the_id_is_copied_with_one_toast()
    {
        var game = new StartedGame().ToMenu();
        var settings = game.Open("SettingsScreen");
        Assert.Null(game.World.Find("btn-faq") ?? game.World.Find("btn-rate"));
        game.Click("btn-notifications");
        game.Click("btn-consent");
        Assert.Equal((0, 1), (game.World.Preferences.GetInt("notificationsEnabled", 1), game.World.Preferences.GetInt("HasUserConsent")));
        Assert.Null(game.World.Find("img-checkmark"));

        game.Click("btn-copy");
        CustomToast.Show(settings, "txt_copied");
        Assert.Single(settings.GetAllBelow<CustomToast>());
        Assert.Equal(42, game.World.Clipboard.Text.Length);
    }

    [Fact]
    public void The_buttons_for_the_full_screen_stand_for_each_other_while_there_is_a_window()
    {
        var game = new StartedGame().ToMenu();
        var settings = game.Open("SettingsScreen");
        Assert.Equal((false, false), Shown());
        game.World.View.IsFullScreen = false;
        game.Click("btn-fullscreen");
        Assert.Equal((true, false, true), (game.World.View.IsFullScreen, Shown().Full, Shown().Small));
        game.World.View.IsFullScreen = false;
        Assert.Equal((true, false), Shown());

        (bool Full, bool Small) Shown() => (settings.FindBelow("btn-fullscreen")!.Active, settings.FindBelow("btn-smallscreen")!.Active);
    }

    [Fact]
    public void The_exit_button_leaves_the_map()
    {
        var game = new StartedGame(unlock: 3).ToMenu();
        game.Click("btn-play");
        game.World.Run(3);
        game.Click("btn-settings-main");
        game.Click("btn-options");
        game.Click("btn-exit");
        Assert.Equal("MainMenu", StartedGame.Top);
    }

    [Fact]
    public void The_advert_switch_and_the_avatar_reach_the_cloud()
    {
        var game = new StartedGame().ToMenu();
        game.Open("SettingsScreen");
        game.Click("btn-personalize");
        game.Click("btn-off");
        game.Click("btn-yes");
        Assert.Equal(("SettingsScreen", false), (StartedGame.Top, GDPRController.UserGDPR_Data.ads_personalized_status));

        var display = game.World.Spawn("Parts/Avatar");
        int other = UserProfile.avatarId == 2 ? 3 : 2;
        game.Click("btn-avatar");
        game.Click($"avatar_{other}");
        var popup = game.World.FindComponent<SelectAvatar>()!;
        Assert.Equal(UserProfile.instance!.GetShortUniqueId(), popup.nameField!.Text);
        game.Click("btn-clear");
        game.Click("btn-save");
        Assert.Equal("UserAvatarSelection", StartedGame.Top);
        popup.nameField!.Text = UserProfile.instance!.GetShortUniqueId();
        game.Click("btn-save");
        Assert.Same(UserAvatar.PictureOf(other), display.Get<Image>()!.Picture);

        game.Open("UserAvatarSelection");
        popup = game.World.FindComponent<SelectAvatar>()!;
        popup.nameField!.Text = "Wanda";
        game.Click("btn-save");

        Row? row = null;
        CloudLink.Current.Ask(static call => call.Tables.Get(Schema.Profiles, call.ProfileKey), answer => row = answer.Value);
        game.World.Run(1);
        Assert.Equal((other, "Wanda", 0), (row!.Int("AvatarId"), row.Text("UserName"), row.Int("ads_personalized_status", 1)));
    }

    [Fact]
    public void A_language_changes_the_open_list_at_once()
    {
        var game = new StartedGame().ToMenu();
        game.Open("SettingsScreen");
        game.Click("btn-language");
        game.Click("German");
        var list = game.World.FindComponent<SelectLanguage>()!;
        Assert.Equal("German", list.CurrentSelectedLanguage!.Object.Parent!.Name);
        Assert.Equal("Sprache", list.Object.FindBelow("txt-title")!.Get<Label>()!.Text);
    }

    [Fact]
    public void The_language_list_opens_at_the_current_language()
    {
        var game = new StartedGame().ToMenu();
        LocaleManager.instance.ChangeLocale("Korean");
        game.Open("SelectLanguage");
        game.Click("Japanese");
        Assert.Equal("Japanese", LocaleManager.instance.currentLocale?.languageName);
    }

    [Theory]
    [InlineData("JA", "EN")]
    [InlineData("XX", "JA")]
    public void A_choice_in_the_first_start_popup_outlasts_the_systems_language(string suggested, string spoken)
    {
        var game = new StartedGame(language: "ja-JP").ToMenu();
        StackManager.instance.SpawnUIScreen("languageSelection_new")!.Get<languageSelectionForLaunch>()!.SuggestedLanguageCode = suggested;
        game.World.Run(1);
        if (StartedGame.Top != "MainMenu")
            game.Click("btn-default");
        LocaleManager.instance.FollowSystemLanguage();
        Assert.Equal(spoken, LocaleManager.instance.currentLocale!.languageLocale);
    }

    [Fact]
    public void The_support_form_marks_faults_and_keeps_a_message_that_was_not_stored()
    {
        var game = new StartedGame().ToMenu();
        var form = game.Open("SupportScreen").Get<SupportScreen>()!;
        Assert.False(form.SendButton.IsInteractable);
        (form.EmailText.Text, form.dropdown.Index) = ("wanda", 4);
        form.OnValueChange();
        game.Click("btn-send");
        Assert.Equal((true, true, false), (form.EmailFailed.Active, form.ContentFailed.Active, form.DropDownFailed.Active));

        (form.EmailText.Text, form.MessageText.Text) = (" wanda@example.org ", "More mint");
        game.Click("btn-send");
        Assert.Equal(LocaleManager.instance.GetTextFromID("txt_support_none"), game.World.FindComponent<CommonPopup>()!.txtContent!.Text);
        game.PressBack();
        Assert.Equal(("SupportScreen", "More mint"), (StartedGame.Top, form.MessageText.Text));
    }
}
