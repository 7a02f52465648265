using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Settings;

/// <summary>A label with two buttons that cycle through the offered languages. It is retired: its object removes itself.</summary>
[Dormant("the settings have a list of languages")]
public sealed class LanguageChangeHandler : Component
{
    public Label? languageName { get => field.Live(); set; }

    [Bound]
    public void OnNextButtonPressed() => Cycle(1);

    [Bound]
    public void OnPreviousButtonPressed() => Cycle(-1);

    protected override void OnCreate() => Object.Destroy();

    protected override void OnEnable() => LocaleManager.OnLocaleChangedEvent += Show;

    protected override void OnDisable() => LocaleManager.OnLocaleChangedEvent -= Show;

    private static void Cycle(int step)
    {
        var languages = LocaleManager.instance;
        var offered = languages.Offered.ToList();
        if (offered.FindIndex(locale => locale == languages.currentLocale) is >= 0 and var position)
            languages.ChangeLocale(offered[(position + step + offered.Count) % offered.Count]);
    }

    private void Show(Locale locale) => languageName?.Text = locale.languageName;
}
