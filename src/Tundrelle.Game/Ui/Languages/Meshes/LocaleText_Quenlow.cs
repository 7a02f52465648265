using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Ui.Languages.Meshes;

/// <summary>Keeps its object's label in the language of <see cref="LocaleManager_Quenlow"/>, scaled and wrapped for it.</summary>
[Dormant("no label uses the second language system")]
public sealed class LocaleText_Quenlow : Component
{
    [NamesContent(ContentKind.Text)]
    public string TxtID { get; set; } = "";

    /// <summary>The widest line, in the label's units; 0 for no wrapping.</summary>
    public float TextWrapWidth { get; set; }

    /// <summary>The size before any scaling; taken from the label unless it is given.</summary>
    public float textFontSize { get; set; }

    private static LocaleManager_Quenlow Manager => LocaleManager_Quenlow.instance;

    private Label Mesh => Get<Label>()!;

    public void SetLocaleTextID(string txtID, float textWrapWidth) => SetLocaleFormattedTextID(txtID, [], textWrapWidth);

    /// <summary>A missing entry leaves the label empty.</summary>
    public void SetLocaleFormattedTextID(string txtID, ReadOnlySpan<TextFormation> textformation, float textWrapWidth)
    {
        (TxtID, Mesh.Text) = (txtID, "");
        if (Manager.GetLocaleString(txtID) is { } text)
            SetLocaleFormattedString(text, textformation, txtID, textWrapWidth);
    }

    public void SetLocaleFormattedTextID_DefaultWrap(string txtID, string replaceKey, string replaceValue)
        => SetLocaleFormattedTextID(txtID, [new(replaceKey, replaceValue)], TextWrapWidth);

    public void SetLocaleString(string localeString, string txtID, float textWrapWidth)
        => SetLocaleFormattedString(localeString, [], txtID, textWrapWidth);

    /// <summary>Shows a given text. An id that is not empty becomes the label's, and its entry's scale factor applies.</summary>
    public void SetLocaleFormattedString(string localeString, ReadOnlySpan<TextFormation> textformation, string txtID, float textWrapWidth)
    {
        if (txtID.Length > 0)
            TxtID = txtID;
        if (textFontSize == 0)
            textFontSize = Mesh.LetterSize;
        Mesh.Text = TextFormation.Apply(localeString, textformation);
        Mesh.LetterSize = MathF.Round(MathF.Truncate(textFontSize * Manager.currentLocaleScale / 100) * Manager.ScaleFactorOf(txtID));
        WrapText(textWrapWidth, OverWriteCurrentWrapValue: true);
    }

    public void SetLocaleStringWithWrap(string localeString) => SetLocaleString(localeString, "", TextWrapWidth);

    public void WrapText(float textWrapWidth, bool OverWriteCurrentWrapValue)
    {
        if (OverWriteCurrentWrapValue)
            TextWrapWidth = textWrapWidth;
        WrapText();
    }

    /// <summary>Breaks the text at its spaces. A word that is too wide stands alone on its line.</summary>
    public void WrapText()
    {
        if (TextWrapWidth == 0)
            return;
        var mesh = Mesh;
        string line = "", wrapped = "";
        foreach (string word in mesh.Text.Split(' '))
        {
            mesh.Text = line += word + " ";
            bool isTooWide = mesh.PreferredSize.X > TextWrapWidth;
            if (isTooWide)
                line = word + " ";
            wrapped += (isTooWide && wrapped.Length > 0 ? "\n" : "") + word + " ";
        }
        mesh.Text = wrapped;
    }

    protected override void OnEnable()
    {
        LocaleManager_Quenlow.OnLocaleChangedEvent += Follow;
        Follow(default);
    }

    protected override void OnDisable() => LocaleManager_Quenlow.OnLocaleChangedEvent -= Follow;

    private void Follow(LocaleManager_Quenlow.Locales _) => SetLocaleTextID(TxtID, TextWrapWidth);
}
