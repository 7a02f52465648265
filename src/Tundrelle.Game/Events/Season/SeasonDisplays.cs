using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board.Elements.Ghost;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Screens.Hud;

namespace Tundrelle.Game.Events.Season;

/// <summary>Shows the time left in the season.</summary>
public sealed class CandyTournamentTimer : SlotTimerLabel
{
    protected override Countdown Countdown => CandyTournamentController.instance.Timer.Countdown;
}

/// <summary>Makes its image show a ghost, or the treat that the theme has in its place.</summary>
public sealed class GhostPicture : Component
{
    protected override void OnEnable() => Get<Image>()!.PictureName = GhostElement.Picture;
}

/// <summary>Shows part of the player's standing, and updates it when rank or score may have changed.</summary>
public abstract class SeasonDisplay : Component
{
    protected static CandyTournamentController Season => CandyTournamentController.instance;

    protected abstract void Show();

    protected override void OnEnable()
    {
        Season.OnTournamentRankUpdate += Show;
        Show();
    }

    protected override void OnDisable() => Season.OnTournamentRankUpdate -= Show;
}

/// <summary>Makes its label show the player's rank.</summary>
public sealed class GhostTournamentUserRank : SeasonDisplay
{
    protected override void Show() => Get<Label>()!.Text = Ranks.Text(Season.UserRank);
}

/// <summary>The player's score and rank on the result of a won level, while the season runs.</summary>
public sealed class GhostTournamentScore : SeasonDisplay
{
    public StandingBox box { get; set; } = null!;

    protected override void Show()
    {
        box.Object.Active = Season.isTournamentStarted;
        box.icon!.PictureName = GhostElement.Picture;
        box.ShowScore(Season.TournamentTotalScore);
        box.ShowRank(Season.UserRank);
    }
}

/// <summary>The season's box in the HUD: the rank, and the score that a win of this level leads to.</summary>
public sealed class GhostCandyScoreUpdate_Gameplay : Component
{
    public StandingBox box { get; set; } = null!;

    private static CandyTournamentController Season => CandyTournamentController.instance;

    internal static void AddTo(GamePlayUI hud) => StandingBox.AddTo<GhostCandyScoreUpdate_Gameplay>(hud, "Parts/Season/HudBox");

    protected override void OnEnable()
    {
        SeasonGhosts.Current.Changed += Refresh;
        Season.OnTournamentScoreUpdateGameplay += ShowScore;
        Refresh();
    }

    protected override void OnDisable()
    {
        SeasonGhosts.Current.Changed -= Refresh;
        Season.OnTournamentScoreUpdateGameplay -= ShowScore;
    }

    private void Refresh()
    {
        box.Object.Active = SeasonGhosts.Current.LevelCounts;
        if (!box.Object.Active)
            return;
        box.icon!.PictureName = GhostElement.Picture;
        box.ShowRank(Season.UserRank);
        ShowScore(SeasonGhosts.Counted);
    }

    private void ShowScore(int counted) => box.ShowScore(counted + (PointBank.IsBanking ? SeasonGhosts.Bank.Total : Season.TournamentTotalScore));
}

/// <summary>The rescue offer's badge of the ghosts that are lost with the level.</summary>
public sealed class GhostStake : Component
{
    public Label count { get; set; } = null!;

    protected override void OnEnable()
        => count.Text = (SeasonGhosts.Counted + (PointBank.IsBanking ? SeasonGhosts.Bank.Total : 0)).ToString(CultureInfo.InvariantCulture);
}
