using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Screens.Avatar;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.LevelBoard;

/// <summary>The window "LC_Leaderboard": the players' scores on the level that was just won. Closing it leads to the level's result.</summary>
public sealed class LeaderBoardScreen : LeaderboardWindow, IWindowClosed
{
    private const string GuestName = "Guest User";

    /// <summary>The won level.</summary>
    public LevelData LevelDetails { get; set; } = new();

    public Label txtLevel { get; set; } = null!;

    /// <summary>Lies over the player's row until an avatar has been chosen.</summary>
    public SceneObject editButton { get; set; } = null!;

    protected override float OpeningPause => 3;

    private static string OwnName => UserProfile.instance?.GetUserNameAvatar() ?? "";

    /// <summary>Shows the entries that have a score, and lets the player's row climb.</summary>
    /// <param name="lst_scoreDetails">In the order of their ranks.</param>
    public void SetContainerPosition(IEnumerable<LevelScoreDetails> lst_scoreDetails, int oldRank, int currentRank)
    {
        txtLevel.setTextWithID("txt_levelBoardHeadline", new TextFormation("###", LevelDetails.LevelNo));
        List<Standing> rows = [.. lst_scoreDetails.Where(static entry => entry.score > 0).Select(entry => RowOf(entry, currentRank))];
        int own = rows.FindIndex(static row => row.IsOwn);
        board.Show(rows.Where((row, index) => !row.IsOwn || index == own));
        Start(Climb(oldRank, currentRank));
    }

    [Bound]
    public void OpenAvatarPopup() => Answer(static () => Open("UserAvatarSelection"));

    public void OnWindowClosed() => new RegularExit().OpenWin(LevelDetails);

    protected override void OnEnable()
    {
        SelectAvatar.OnDataChanged += OnCurrentUserDataChanged;
        PlayState.isPowerInUse = false;
    }

    protected override void OnDisable() => SelectAvatar.OnDataChanged -= OnCurrentUserDataChanged;

    private Standing RowOf(LevelScoreDetails entry, int currentRank)
    {
        bool isOwn = entry.uID == UserProfile.uniqueId;
        string name = isOwn ? OwnName : entry.userName is null or "" or GuestName ? UserProfile.GetOtherUserShortUniqueId(entry.uID ?? "") : entry.userName;
        if (entry.avatarId is < 1 or > UserProfile.AvatarCount)
            entry.avatarId = World.Looks.Range(1, UserProfile.AvatarCount + 1);
        return new(isOwn ? currentRank : entry.rank, name, entry.score, isOwn)
        {
            AvatarId = entry.avatarId,
            ShowsGift = false,
            RankBefore = entry.rankToDisplay_anim > 0 ? entry.rankToDisplay_anim : null,
        };
    }

    private IEnumerator<Wait> Climb(int oldRank, int currentRank)
    {
        editButton.SetParent(board.ownRow!.card!.Object, keepWorld: false);
        editButton.Active = World.Preferences.GetInt(StoredKeys.SetAvatarByUser) == 0;
        if (oldRank == currentRank)
        {
            board.CentreOnOwnRow();
            yield return Wait.Seconds(board.Get<RankClimb>()!.Delay);
        }
        yield return board.ClimbFrom(oldRank);
        if (currentRank == oldRank || currentRank < oldRank && currentRank > Ranks.LastWithMedal)
            Object.PlaySound("rankLand");
        board.Get<RankClimb>()!.shine!.Active |= currentRank == oldRank;
        World.Preferences.SetInt("Leaderboard_LastRank", currentRank);
    }

    private void OnCurrentUserDataChanged()
    {
        editButton.Active = false;
        board.RenameOwnRow(OwnName);
    }
}
