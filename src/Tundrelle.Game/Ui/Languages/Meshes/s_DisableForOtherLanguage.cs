using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Ui.Languages.Meshes;

/// <summary>Draws some objects only while the language of <see cref="LocaleManager_Quenlow"/> is English. They stay active.</summary>
[Dormant("no template has it")]
public sealed class s_DisableForOtherLanguage : Component
{
    public SceneObject[] ObjectToDisable { get; set; } = [];

    protected override void OnEnable()
    {
        LocaleManager_Quenlow.OnLocaleChangedEvent += Follow;
        Follow(LocaleManager_Quenlow.instance.currentLocale);
    }

    protected override void OnDisable() => LocaleManager_Quenlow.OnLocaleChangedEvent -= Follow;

    private void Follow(LocaleManager_Quenlow.Locales locale)
    {
        foreach (var thing in ObjectToDisable)
            thing.Live()?.Get<Visual>()?.Enabled = locale == LocaleManager_Quenlow.Locales.EN;
    }
}
