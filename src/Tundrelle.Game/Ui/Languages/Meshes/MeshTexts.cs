namespace Tundrelle.Game.Ui.Languages.Meshes;

/// <summary>Sets the text of an object that has a <see cref="LocaleText_Quenlow"/>, which from then on no longer wraps.</summary>
[Dormant("no label uses the second language system")]
public static class MeshTexts
{
    public static void SetLocaleTextID(this SceneObject obj, string txtID) => obj.SetLocaleFormattedTextID(txtID);

    public static void SetLocaleFormattedTextID(this SceneObject obj, string txtID, params ReadOnlySpan<TextFormation> textformation)
        => obj.Get<LocaleText_Quenlow>()?.SetLocaleFormattedTextID(txtID, textformation, 0);

    public static void SetLocaleString(this SceneObject obj, string localeString) => obj.SetLocaleFormattedString(localeString);

    public static void SetLocaleFormattedString(this SceneObject obj, string localeString, params ReadOnlySpan<TextFormation> textformation)
        => obj.Get<LocaleText_Quenlow>()?.SetLocaleFormattedString(localeString, textformation, "", 0);

    public static void WrapText(this SceneObject obj, float textWrapSize, bool OverWriteCurrentWrapValue)
        => obj.Get<LocaleText_Quenlow>()?.WrapText(textWrapSize, OverWriteCurrentWrapValue);
}
