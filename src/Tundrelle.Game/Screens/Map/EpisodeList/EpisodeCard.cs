using Tundrelle.Engine.Text;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Episodes;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Map.EpisodeList;

/// <summary>One episode in the list: its land, name, first level and stars, and the player's marker on its path.</summary>
public sealed class EpisodeCard : Component
{
    private const int Levels = UserProfile.EpisodeTotalLevels;
    private const int MostStars = 3 * Levels;

    /// <summary>The card shows another episode.</summary>
    public event Action? Filled;

    public int Episode { get; private set; }

    public Label mapName { get; set; } = null!;

    public Label stars { get; set; } = null!;

    public SceneObject starImage { get; set; } = null!;

    public Label firstLevel { get; set; } = null!;

    /// <summary>The part of the path that the player has walked; its points are those of the whole path.</summary>
    public SmoothLine walked { get; set; } = null!;

    /// <summary>The player's marker.</summary>
    public SceneObject maplevel { get; set; } = null!;

    public SceneObject padlock { get; set; } = null!;

    /// <summary>Hides the land of the coming-soon card.</summary>
    public SceneObject clouds { get; set; } = null!;

    public static int EpisodeOf(int level) => (level - 1) / Levels + 1;

    /// <summary>Where one of the episode's levels lies on the card's path.</summary>
    public Vector2 PlaceOf(int level) => walked.PlaceAt(PointOf(level));

    public void Show(int episode, int starsWon, bool isComingSoon)
    {
        Episode = episode;
        Object.Name = $"map-{episode}";
        var land = Get<LandView>()!;
        land.Show(episode);
        land.landmark.Object.Active = !isComingSoon;
        mapName.Text = isComingSoon ? LocaleManager.instance.GetTextFromID("txt_comingsoon_title") : EpisodeNames.Of(episode);
        stars.Text = isComingSoon ? "???" : $"{starsWon}/{MostStars}";
        starImage.Active = !isComingSoon;
        clouds.Active = isComingSoon;
        firstLevel.Text = $"{(episode - 1) * Levels + 1}";

        int place = UserProfile.lastUnlokedLevel - (episode - 1) * Levels;
        padlock.Active = place < 1 && !isComingSoon;
        walked.Object.Active = place >= 1;
        walked.To = PointOf(UserProfile.lastUnlokedLevel);
        maplevel.Active = place is >= 1 and <= Levels;
        maplevel.LocalPosition = new Vector3(walked.PlaceAt(walked.To), 0);
        Filled?.Invoke();
    }

    private float PointOf(int level) => (walked.Points.Length - 1) * Math.Clamp((float)level / Levels - (Episode - 1), 0, 1);
}
