using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Ui.Languages;

public static class LocalizationExtention
{
    /// <summary>Shows a text of the tables and keeps it in the player's language, with its placeholders replaced.</summary>
    public static void setTextWithID(this Label txt, [NamesContent(ContentKind.Text)] string txtID, params ReadOnlySpan<TextFormation> formations)
        => txt.Object.GetOrAdd<LocaleText_UI>().Show(txtID, formations);

    /// <summary>Makes the labels below the object follow the current language, if the text tables know their English text.</summary>
    public static void FollowLanguage(this SceneObject window)
    {
        foreach (var label in window.GetAllBelow<Label>(alsoInactive: true))
        {
            if (label.Get<LocaleText_UI>() is null && LocaleManager.instance.GetIDFromText(label.Text).Length > 0)
                label.Object.Add<LocaleText_UI>();
        }
    }
}
