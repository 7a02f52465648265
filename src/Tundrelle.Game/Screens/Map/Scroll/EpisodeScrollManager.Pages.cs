using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Map.Scroll;

public sealed partial class EpisodeScrollManager
{
    /// <summary>How far the content reaches above the last block.</summary>
    private const float PageHead = 370;

    /// <summary>How far the sign at the start of a page stands from the middle, across from the bridge.</summary>
    private const float StartSignPlace = 208;

    private const float PageCoverSeconds = 1;
    private const float JumpDelay = 0.5f;
    private const float FrameTapPause = 0.5f;

    /// <summary>The blocks were relabelled: what stands on <see cref="markers"/> must be placed anew.</summary>
    public event Action? PageChanged;

    /// <summary>The clouds that close the page above its last block; they hold the next two signs.</summary>
    public SceneObject pageEnd { get; set; } = null!;

    public CloudWall cloudWall { get; set; } = null!;

    /// <summary>Holds <see cref="comingSoonSign"/> and <see cref="nextSign"/>.</summary>
    public SceneObject signs { get; set; } = null!;

    public SceneObject comingSoonSign { get; set; } = null!;

    public SceneObject nextSign { get; set; } = null!;

    /// <summary>Holds <see cref="previousSign"/> and stands beside the page's first bridge.</summary>
    public SceneObject pageStart { get; set; } = null!;

    public SceneObject previousSign { get; set; } = null!;

    /// <summary>From 1.</summary>
    public int Page => PageOf(FirstLevel);

    /// <summary>On which side of the middle the page's first bridge stands: -1 is left, 1 right.</summary>
    internal int BridgeSide => Math.Sign(_blocks[0].Gate.Object.LocalPosition.X);

    private int FirstLevel => _blocks[0].startLevel;

    private int LastLevel => _blocks[^1].endLevel;

    /// <summary>The one on this page that is nearest to the player's.</summary>
    private int NearestLevel => Math.Clamp(UserProfile.lastUnlokedLevel, FirstLevel, LastLevel);

    public bool isEpisodeContentThisLevel(int Level) => FirstLevel <= Level && Level <= LastLevel;

    public bool isLastEpisodeContainer() => LastLevel >= UserProfile.TotalLevels;

    /// <summary>Shows the page that holds a level; after a relabelling the map glides to the last unlocked level, if that is on it.</summary>
    /// <param name="isRuntime">Relabels even if that page is showing.</param>
    /// <param name="isFromStaticImage">Glides to the last unlocked level in any case.</param>
    public void setEpisodeforLevel(int levelNo, bool isRuntime, bool isFromStaticImage)
    {
        bool relabels = isRuntime || !isEpisodeContentThisLevel(levelNo);
        if (relabels)
            SetCurrentEpisodeContentData(levelNo);
        if (relabels || isFromStaticImage)
            MoveEpisodeToLevel1(UserProfile.lastUnlokedLevel);
    }

    [Bound]
    public void OnNextButtonPressed() => AnswerTap(PageCoverSeconds, SetNextEpisodeData);

    [Bound]
    public void OnPreviousButtonPressed() => AnswerTap(PageCoverSeconds, SetPreviousEpisodeData);

    [Bound]
    public void OnUserProfileFrameClick() => AnswerTap(FrameTapPause, OnUserProfileFrame);

    /// <summary>Returns to the player's level, on whichever page it is.</summary>
    public void OnUserProfileFrame()
    {
        Cover(UserProfile.lastUnlokedLevel, PageCoverSeconds, fadesIn: false);
        setEpisodeforLevel(UserProfile.lastUnlokedLevel, false, true);
    }

    /// <summary>Fades the loading screen in, and goes to a level of any page behind it.</summary>
    public void JumpToLevel(int level, float coverSeconds = JumpDelay + PageCoverSeconds)
    {
        Cover(level, coverSeconds, fadesIn: true);
        Later(JumpDelay, () => ShowLevel(level));
    }

    /// <summary>Hides the map behind the loading screen, which shows the land of the level that is seen afterwards.</summary>
    private static void Cover(int level, float seconds, bool fadesIn)
    {
        GameUIController.instance.ShowLoadingScreen(seconds, fadesIn);
        GameUIController.instance.loadingScreen?.Object.GetBelow<SceneryLook>()?.Show(Math.Clamp(level, 1, UserProfile.TotalLevels));
    }

    private static int PageOf(int level) => (Math.Clamp(level, 1, UserProfile.TotalLevels) - 1) / UserProfile.EpisodeContentTotalLevels + 1;

    private void SetNextEpisodeData() => TurnTo(PageOf(LastLevel + 1));

    private void SetPreviousEpisodeData() => TurnTo(PageOf(FirstLevel - 1));

    /// <summary>Shows the level of a page that is nearest to the player's.</summary>
    private void TurnTo(int page)
    {
        int last = page * UserProfile.EpisodeContentTotalLevels;
        int level = Math.Clamp(UserProfile.lastUnlokedLevel, last - UserProfile.EpisodeContentTotalLevels + 1, last);
        Cover(level, PageCoverSeconds, fadesIn: false);
        ShowLevel(level);
    }

    private void AnswerTap(float pause, Action work)
    {
        if (!InputController.canInput)
            return;
        GameUIController.instance.PlayButtonTapSound(ButtonTypes.blue_button_type_1);
        InputController.instance.DisableInputForDelay(pause);
        Later(Constants.delayRequiredToInvokeMethod, work);
    }

    /// <summary>Relabels the blocks for the page of a level. If that is another page, the view jumps to the level.</summary>
    private void SetCurrentEpisodeContentData(int level)
    {
        int page = PageOf(level);
        bool staysOnPage = isEpisodeContentThisLevel(level);
        foreach (var (i, block) in _blocks.Index())
        {
            block.Relabel((page - 1) * _blocks.Count + i + 1);
            if (block.HasLevels)
                layers.Show(block.episodeNo, block.Scenery);
        }
        LayPath();
        lookInView.Prepare([.. _blocks.Where(static block => block.HasLevels).Select(block => LandLooks.Of(World).LightOf(block.episodeNo))]);
        ShowEnd();
        SyncMapProgress(false);
        ScrollTo(staysOnPage ? _focus : FocusOf(level), 0);
        PageChanged?.Invoke();
    }

    /// <summary>Ends the content above the last block that has levels, and shows the signs of the neighbouring pages.</summary>
    private void ShowEnd()
    {
        bool isLast = isLastEpisodeContainer();
        var last = _blocks.FindLast(static block => block.HasLevels)!;
        float top = last.Bottom + Land.Height;
        cloudWall.Show(last.episodeNo);
        pageEnd.LocalPosition = new Vector3(0, top, 0);
        pageStart.LocalPosition = new Vector3(-BridgeSide * StartSignPlace, 0, 0);
        episodeContentRect.Size = episodeContentRect.Size with { Y = Foot + top + PageHead };
        (comingSoonSign.Active, nextSign.Active, previousSign.Active) = (isLast, !isLast, Page > 1);
    }
}
