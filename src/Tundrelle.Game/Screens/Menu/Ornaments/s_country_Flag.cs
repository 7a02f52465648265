using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Languages.Meshes;

namespace Tundrelle.Game.Screens.Menu.Ornaments;

/// <summary>Shows the flag of the second locale manager's language.</summary>
[Dormant("no template has it")]
public sealed class s_country_Flag : Component
{
    public PictureVisual? FlagObject { get => field.Live(); set; }

    protected override void OnEnable()
    {
        LocaleManager_Quenlow.OnLocaleChangedEvent += Show;
        Show(LocaleManager_Quenlow.instance.currentLocale);
    }

    protected override void OnDisable() => LocaleManager_Quenlow.OnLocaleChangedEvent -= Show;

    private void Show(LocaleManager_Quenlow.Locales locale) => FlagObject?.Picture = Locale.FlagOf(locale.ToString());
}
