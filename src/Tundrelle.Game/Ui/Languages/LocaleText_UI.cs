using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Ui.Languages;

/// <summary>
/// Keeps the text of its object in the player's language. Without an id it finds out by itself which text it shows, so a
/// template just says the English words.
/// </summary>
public sealed class LocaleText_UI : Component
{
    private TextFormation[] _formations = [];

    [NamesContent(ContentKind.Text)]
    public string txtID { get; set; } = "";

    /// <summary>Shows another text from now on.</summary>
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

    /// <summary>A text that does not exist never blanks the label; "@" does.</summary>
    private void Refresh()
    {
        if (Get<Label>() is { } label && LocaleManager.instance.GetFormattedTextFromID(txtID, _formations) is { Length: > 0 } text)
            label.Text = text == "@" ? "" : text;
    }
}
