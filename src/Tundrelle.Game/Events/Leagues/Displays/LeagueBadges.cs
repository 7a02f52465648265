using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Results;

namespace Tundrelle.Game.Events.Leagues.Displays;

/// <summary>The player's standing on the result of a won level, while a joined tournament is on.</summary>
public sealed class LeagueResultBadge : Component
{
    /// <summary>The size of the result beside the standing, for a hard level in a wide window.</summary>
    private const float HardLevelScale = 0.9f;

    private LeagueController? _controller;

    public StandingBox box { get; set; } = null!;

    protected override void OnEnable()
    {
        _controller = LeagueManager.instance.Running;
        _controller?.OnTournamentRankUpdate += Show;
        Show();
        if (box.Object.Active && UserProfile.IsCurrentLevelHard && World.View.IsLandscape)
            Object.GetAbove<LevelComplete>()?.Object.FindBelow("LevelComplete-Content")!.LocalScale = new Vector3(HardLevelScale);
    }

    protected override void OnDisable() => _controller?.OnTournamentRankUpdate -= Show;

    private void Show()
    {
        box.Object.Active = _controller is { isTournamentStarted: true } && !NowPlaying.IsThemeEpisode;
        if (_controller is null)
            return;
        box.icon!.PictureName = _controller.Kind.Emblem();
        box.ShowScore(_controller.TournamentTotalScore);
        box.ShowRank(_controller.UserRank);
    }
}

/// <summary>The rescue offer's badge of the points that are lost with the level.</summary>
public sealed class LeagueStake : Component
{
    internal static bool IsAtStake(LeaderBoardTournaments kind)
        => LeaguePoints.Counts(kind) && LeagueManager.instance.Running is { isTournamentStarted: true } && LeaguePoints.Current.AtStake > 0;

    protected override void OnEnable() => Object.FindBelow("txt-points")!.Get<Label>()!.Text
        = (LeaguePoints.Current.AtStake + (PointBank.IsBanking ? LeaguePoints.Banked : 0)).ToString(CultureInfo.InvariantCulture);
}
