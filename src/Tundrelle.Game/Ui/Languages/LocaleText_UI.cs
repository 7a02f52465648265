using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Ui.Languages;

/// <summary>
/// Keeps its object's label in the current language. Without an id it looks the id up from the label's text, so a
/// template only needs the English words.
/// </summary>
public sealed class LocaleText_UI : Component
{
    private TextFormation[] _formations = [];

    [NamesContent(ContentKind.Text)]
    public string txtID { get; set; } = "";

    /// <summary>Switches to another text id.</summary>
    internal void Show(string id, ReadOnlySpan<TextFormation> formations)
    {
        (txtID, _formations) = (id, formations.ToArray());
        Refresh();
    }

    protected override void OnEnable()
    {
        LocaleManager.OnLocaleChangedEvent += Follow;
        if (txtID.Length == 0)
            txtID = LocaleManager.instance.GetIDFromText(Get<Label>()?.Text ?? "");
        Refresh();
    }

    protected override void OnDisable() => LocaleManager.OnLocaleChangedEvent -= Follow;

    private void Follow(Locale _) => Refresh();

    /// <summary>A missing text leaves the label unchanged; "@" clears it.</summary>
    private void Refresh()
    {
        if (Get<Label>() is { } label && LocaleManager.instance.GetFormattedTextFromID(txtID, _formations) is { Length: > 0 } text)
            label.Text = text == "@" ? "" : text;
    }
}
