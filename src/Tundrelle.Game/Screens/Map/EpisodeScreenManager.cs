using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Downloads;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Map;

/// <summary>The controller of the map: it runs the entry sequence at each showing, and then the popup queue.</summary>
public sealed partial class EpisodeScreenManager : Component, IEveryTick
{
    /// <summary>The map's name on the window stack.</summary>
    public const string ScreenName = "EpisodeScreen";

    private sealed class Shared
    {
        public readonly EpisodeLevelData EpisodeData = new();
        public readonly List<PopupQueue> Popups = [];
        public bool IntroAnimationRunning;
    }

    /// <summary>Null until the map has been shown once.</summary>
    public static EpisodeScreenManager? instance => Only<EpisodeScreenManager>.Instance;

    /// <summary>The map while it is shown, even under a popup; null on the menu and in a level.</summary>
    public static EpisodeScreenManager? Running => instance is { IsRunning: true } map ? map : null;

    /// <summary>Outlives the showings of the map, and exists before the first.</summary>
    public static EpisodeLevelData EpisodeData => State.EpisodeData;

    public EpisodeScrollManager scroll { get; set; } = null!;

    /// <summary>The map is shown and no window covers it.</summary>
    public bool IsOnTop => StackManager.instance.PeekScreen() == Object;

    private static Shared State => World.Current.Shared<Shared>();

    private static int LastLevel => UserProfile.lastUnlokedLevel;

    /// <summary>Clears what the last level left for the map to show.</summary>
    public static void Resetdata() => EpisodeData._callBoostScreen = EpisodeData._unlockEpisode = EpisodeData._unlockLevel = false;

    protected override void OnCreate()
    {
        Only<EpisodeScreenManager>.Enter(this);
        DataBaseManager.instance.ProgressChanged += OnProgressChanged;
        UpdateManager.instance.EpisodeAdded += _ => OnEpisodeAdded();
    }

    protected override void OnEnable()
    {
        GameUIController.instance.PlayMapMusic();
        SwapEpisodes();
        Enter(fadesIn: false);
    }

    protected override void OnDisable()
    {
        Resetdata();
        EpisodeData._isFromlevelFailed = false;
        World.Shared<MapEvents>().OnHidden();
    }
}
