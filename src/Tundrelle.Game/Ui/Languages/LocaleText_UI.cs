using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Ui.Languages;

/// <summary>
/// Keeps its object's label in the current language. Without an id it looks the id up from the label's text, so a
/// template only needs the English words. A text that other code has written into the label since then stays.
/// </summary>
public sealed class LocaleText_UI : Component
{
    private TextFormation[] _formations = [];

    private string? _shown;

    [NamesContent(ContentKind.Text)]
    public string txtID { get; set; } = "";

    /// <summary>Switches to another text id.</summary>
    internal void Show(string id, ReadOnlySpan<TextFormation> formations)
    {
        (txtID, _formations, _shown) = (id, formations.ToArray(), null);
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
        if (Get<Label>() is { } label && (_shown is null || _shown == label.Text)
            && LocaleManager.instance.GetFormattedTextFromID(txtID, _formations) is { Length: > 0 } text)
        {
            label.Text = _shown = text == "@" ? "" : text;
        }
    }
}
