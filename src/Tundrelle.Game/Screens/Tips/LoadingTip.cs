using Tundrelle.Game.Cloud.Downloads;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Screens.Tips;

/// <summary>Puts the card of the current level's tip on the loading screen, for as long as that shows. A tournament's level has its banner instead.</summary>
public sealed class LoadingTip : Component
{
    public const string Cards = "Prefabs/UIScreeens/Loading_hint/";

    public SceneObject? tipObj { get => field.Live(); private set; }

    /// <summary>The names of a tip's cards; one of them is shown at random.</summary>
    public static string[] CardsOf(int tip) => tip switch
    {
        23 => ["hint_23_1", "hint_23_2", "hint_23_3"],
        30 => ["hint_30_1", "hint_30_2"],
        _ => [$"hint_{tip}"],
    };

    protected override void OnEnable()
    {
        tipObj = LoadingPictures.ShowEventBanner(Object.Find("LoadingScreen-Content")!);
        if (tipObj is not null)
            return;
        int tip = ListedTip(UserProfile.CurrentLevel) is { } listed && TipTable.IsTip(listed) ? listed : World.Looks.Range(1, TipTable.LastTip + 1);
        string[] cards = CardsOf(tip);
        string card = cards[World.Looks.Range(0, cards.Length)];
        if (tip is 2 or 9 && NowPlaying.IsThemeEpisode && SeasonalTheme.Is(SeasonalTheme.Valentine))
            card += "_T";
        tipObj = World.Spawn(Cards + card, Object.Find("LoadingScreen-Content"));
        tipObj.Name = card;
        tipObj.FollowLanguage();
    }

    protected override void OnDisable() => tipObj?.Destroy();

    /// <summary>A downloaded episode brings its own tips, which override the tables.</summary>
    private int? ListedTip(int level)
    {
        if (UserProfile.isRuntimeEpisode && UpdateManager.instance.LevelHintDetails.FirstOrDefault(hint => hint.LevelNo == level) is { } own)
            return own.HintId;
        return (NowPlaying.IsThemeEpisode ? TipTable.SpecialEpisode : TipTable.Load(World.Content)).TipOf(level);
    }
}
