using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Engine.Ui.Scrolling;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Settings;

/// <summary>The list of all offered languages, English first. It opens at the current one; a pick takes effect while the popup is open.</summary>
public sealed class SelectLanguage : Popup
{
    private const float CloseDelay = 0.5f;

    public ScrollView? list { get => field.Live(); set; }

    public SceneObject? languagePanel { get => field.Live(); set; }

    /// <summary>The hidden item that is copied for each language, with the children "Image-icon", "Text-LangName" and "Toggle".</summary>
    public SceneObject? langaugeButtonTemplate { get => field.Live(); set; }

    public Toggle? CurrentSelectedLanguage { get => field.Live(); private set; }

    public void OnLanguageSelected(SceneObject languageButton)
    {
        LocaleManager.instance.Choose(LocaleManager.instance.GetLocaleFromName(languageButton.Name));
        GameUIController.instance.PlayButtonTapSound(ButtonTypes.None);
    }

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close, CloseDelay);

    protected override void OnEnable()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.language_selection);
        LocaleManager.OnLocaleChangedEvent += OnLocaleChanged;
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChangedEvent -= OnLocaleChanged;

    protected override void OnFirstFrame()
    {
        CreateLanguageList();
        LocaleManager.instance.ChangeLocale(LocaleManager.instance.currentLocale);
        Start(ScrollToCurrentLanguage());
    }

    private IEnumerator<Wait> ScrollToCurrentLanguage()
    {
        // The grid places its new items at the end of this frame.
        yield return Wait.EndOfFrame;
        if (CurrentSelectedLanguage is { } marked)
            list?.CentreOn(marked.Object);
    }

    private void CreateLanguageList()
    {
        foreach (var locale in LocaleManager.instance.Offered.OrderBy(static locale => locale.languageName != "English"))
        {
            var item = langaugeButtonTemplate!.Clone(languagePanel);
            item.Find("Image-icon")!.Get<Image>()!.Picture = locale.languageFlag;
            item.Find("Text-LangName")!.Get<Label>()!.Text = locale.languageTitle;
            item.Get<Button>()!.Clicked += _ => OnLanguageSelected(item);
            (item.Name, item.Active) = (locale.languageName, true);
        }
    }

    private void OnLocaleChanged(Locale locale)
    {
        CurrentSelectedLanguage?.IsOn = false;
        CurrentSelectedLanguage = languagePanel?.Find($"{locale.languageName}/Toggle")?.Get<Toggle>();
        CurrentSelectedLanguage?.IsOn = true;
    }
}
