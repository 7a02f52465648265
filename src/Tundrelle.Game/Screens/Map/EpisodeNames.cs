using Tundrelle.Engine.Text;
using Tundrelle.Game.Cloud.Downloads;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Map;

/// <summary>The names of the episodes. There are 48; later episodes repeat those from the second on.</summary>
public static class EpisodeNames
{
    internal const int Count = 48;

    /// <summary>Made once, because the map asks for names while it scrolls and must not allocate then.</summary>
    private static readonly string[] s_textIds = [.. Enumerable.Range(0, Count + 1).Select(static number => $"txt_Episode_{number}_Name")];

    /// <summary>The name in the player's language; a downloaded episode brings its own, in English.</summary>
    public static string Of(int episode)
    {
        if (UpdateManager.instance.FindEpisode(episode) is { EpisodeName.Length: > 0 } downloaded)
            return Label.Literal(downloaded.EpisodeName);
        return LocaleManager.instance.GetTextFromID(s_textIds[NumberOf(episode)]);
    }

    /// <summary>The number of an episode's name, up to 48.</summary>
    public static int NumberOf(int episode) => episode <= Count ? episode : Math.Max(episode % Count, 2);
}
