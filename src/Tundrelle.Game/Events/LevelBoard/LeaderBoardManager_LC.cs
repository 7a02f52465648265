using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.LevelBoard;

/// <summary>Puts the leaderboard before the result of a regular level. It is switched off: the game has no source of other players' scores.</summary>
public sealed class LeaderBoardManager_LC : RegularExit
{
    public static LeaderBoardManager_LC Instance => World.Current.Shared<LeaderBoardManager_LC>();

    public bool isLeaderboardEneabled { get; set; }

    public override bool Applies
        => isLeaderboardEneabled && UserProfile.instance?.isInternetAvailable() == true && !GameMode.withCreator && NowPlaying.IsRegular;

    public static void AddTo() => LevelScreenEvents.Current.Exits.Add(Instance);

    public override void OpenWin(LevelData record)
    {
        var screen = StackManager.instance.SpawnUIScreen("LC_Leaderboard")!.Get<LeaderBoardScreen>()!;
        screen.LevelDetails = record;
        screen.SetContainerPosition([new() { uID = UserProfile.uniqueId, rank = 1, score = record.LevelScore }], oldRank: 1, currentRank: 1);
    }
}
