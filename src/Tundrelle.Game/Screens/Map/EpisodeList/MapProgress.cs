using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Scrolling;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map.EpisodeList;

/// <summary>The list of all episodes, from the bottom up like the map, with a coming-soon card on top. A card takes the map to its episode.</summary>
public sealed class MapProgress : Popup
{
    private const float CloseDelay = 0.5f;
    private const float JumpPause = 1.5f;

    private Dictionary<int, int> _stars = [];
    private int _cards;

    public ScrollView MapProgressScrollRect { get; set; } = null!;

    public LongList MapContainer { get; set; } = null!;

    [Bound]
    public void onMapButtonPressed(Button button)
    {
        int episode = button.Object.GetAbove<EpisodeCard>()!.Episode;
        Answer(() => OnMapButton(episode));
    }

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close, CloseDelay);

    protected override void OnFirstFrame()
    {
        _cards = (UserProfile.instance?.InGameEpisodes ?? UserProfile.TotalLevels / UserProfile.EpisodeTotalLevels) + 1;
        _stars = (UserProfile.levelDetails ?? []).AggregateBy(static record => EpisodeCard.EpisodeOf(record.LevelNo), 0, static (sum, record) => sum + record.LevelStar).ToDictionary();
        MapContainer.Show(_cards, FillCard);
        MoveScrollToLastUnlockedLevel();
    }

    private void FillCard(SceneObject card, int index)
    {
        int episode = _cards - index;
        card.Get<EpisodeCard>()!.Show(episode, _stars.GetValueOrDefault(episode), isComingSoon: index == 0);
    }

    private void MoveScrollToLastUnlockedLevel()
    {
        int episode = EpisodeCard.EpisodeOf(UserProfile.lastUnlokedLevel);
        MapContainer.Reveal(_cards - episode);
        if (MapContainer.Object.GetAllBelow<EpisodeCard>().FirstOrDefault(card => card.Object.Active && card.Episode == episode) is { } current)
            MapProgressScrollRect.CentreOn(current.Object);
    }

    private void OnMapButton(int mapNumber)
    {
        Close();
        InputController.instance.DisableInputForDelay(JumpPause);
        EpisodeScreen.instance?.UpdateMapPosition(mapNumber);
    }
}
