using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Shop.ServerOffers;

/// <summary>Shows the server offer's title. The operator writes it in English, so other languages show a general one.</summary>
public sealed class OfferTitleText : Component
{
    public Label txtTitle { get; set; } = null!;

    /// <summary>Sets a label that has no component of its own.</summary>
    public static void Show(Label label, string title)
    {
        if (LocaleManager.instance.currentLocale?.languageLocale == "EN" && title.Length > 0)
            label.setTextWithID("txt_offerOwnTitle", new TextFormation("###", Label.Literal(title)));
        else
            label.setTextWithID("txtOfferTitle");
    }

    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChangedEvent += OnLocaleChanged;
        ShowOffer();
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChangedEvent -= OnLocaleChanged;

    private void OnLocaleChanged(Locale locale) => ShowOffer();

    private void ShowOffer() => Show(txtTitle, OfferController.instance.OfferTitle);
}
