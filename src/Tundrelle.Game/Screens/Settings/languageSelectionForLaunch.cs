using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Settings;

/// <summary>The first-start popup that offers two languages and the way to all others. Its opener sets the codes.</summary>
public sealed class languageSelectionForLaunch : Popup
{
    private const float Delay = 0.5f;

    public string DefaultLanguageCode { get; set; } = "EN";

    /// <summary>The popup removes itself when the game has no such language.</summary>
    public string SuggestedLanguageCode { get; set; } = "";

    [Bound]
    public void OnSelectDefaultlanguage() => Choose(DefaultLanguageCode);

    [Bound]
    public void OnSelectSuggestedLangage() => Choose(SuggestedLanguageCode);

    [Bound]
    public void OnSelectOtherLanguages() => Answer(static () => Open("SelectLanguage"), Delay);

    [Bound]
    public void OnClosePressed() => Answer(Close, Delay);

    protected override void OnEnable() => LocaleManager.OnLocaleChangedEvent += Mark;

    protected override void OnDisable() => LocaleManager.OnLocaleChangedEvent -= Mark;

    protected override void OnFirstFrame()
    {
        if (Find(SuggestedLanguageCode) is not { } suggested)
        {
            Object.Destroy();
            return;
        }
        if (Find(DefaultLanguageCode) is { } usual)
            Fill("btn-default", usual, usual.languageName);
        Fill("btn-suggested", suggested, suggested.languageTitle);
        Mark(LocaleManager.instance.currentLocale);
    }

    private static Locale? Find(string code) => LocaleManager.instance.locales.FirstOrDefault(locale => locale.languageLocale == code);

    private SceneObject Part(string path) => Object.Find($"MainContent/bottom-content/{path}")!;

    private void Choose(string code) => Answer(() => LocaleManager.instance.Choose(Find(code)), 0);

    private void Fill(string button, Locale locale, string caption)
    {
        Part($"{button}/Text").Get<Label>()!.Text = caption;
        Part($"{button}/img-flag").Get<Image>()!.Picture = locale.languageFlag;
    }

    private void Mark(Locale? current)
    {
        Part("btn-default/img-selected").Active = current?.languageLocale == DefaultLanguageCode;
        Part("btn-suggested/img-selected").Active = current?.languageLocale == SuggestedLanguageCode;
    }
}
