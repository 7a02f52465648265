using Tundrelle.Game.Board;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Events.Slots;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Events.Leagues.Displays;

/// <summary>The league's box in the HUD: the rank, and the score with what the level has earned so far. New points fly into it.</summary>
public sealed class LeagueScoreUpdate_Gameplay : Component
{
    private const float FlightSeconds = 0.7f;

    private int _earned;
    private bool _isWon;

    public StandingBox box { get; set; } = null!;

    private static LeagueManager Manager => LeagueManager.instance;

    private static LeagueController[] Controllers => [TournamentController.instance, StarTournamentController.instance];

    internal static void AddTo(GamePlayUI hud) => StandingBox.AddTo<LeagueScoreUpdate_Gameplay>(hud, "Parts/Leagues/HudBox");

    protected override void OnEnable()
    {
        foreach (var controller in Controllers)
        {
            controller.OnTournamentScoreUpdateGameplay += ShowScore;
            controller.OnTournamentDataFetched += OnRunChanged;
        }
        LeaguePoints.Current.Earned += FlyFrom;
        LevelEvents.Current.Started += OnLevelStarted;
        LevelEvents.Current.Won += OnWon;
        box.Object.Active = false;
    }

    protected override void OnDisable()
    {
        foreach (var controller in Controllers)
        {
            controller.OnTournamentScoreUpdateGameplay -= ShowScore;
            controller.OnTournamentDataFetched -= OnRunChanged;
        }
        LeaguePoints.Current.Earned -= FlyFrom;
        LevelEvents.Current.Started -= OnLevelStarted;
        LevelEvents.Current.Won -= OnWon;
    }

    private void OnLevelStarted(GamePlay board)
    {
        _isWon = false;
        ShowScore(0);
    }

    private void OnWon(Profile.Records.LevelData record)
    {
        _isWon = true;
        ShowScore(0);
    }

    private void OnRunChanged(bool isRunning) => ShowScore(_earned);

    private void ShowScore(int earned)
    {
        _earned = earned;
        var kind = Manager.CurrentTournament;
        box.Object.Active = !_isWon && LeaguePoints.Current.LevelCounts(kind);
        if (!box.Object.Active)
            return;
        var joined = Manager.Running is { isTournamentStarted: true } running ? running : null;
        box.icon!.PictureName = kind.Emblem();
        box.ShowRank(joined?.UserRank);
        box.ShowScore(joined is null
            ? (Manager.CurrentScoreForTournamentEntry + earned) / Manager.PointsPerEntryUnit
            : (PointBank.IsBanking ? LeaguePoints.Banked : joined.TournamentTotalScore) + earned);
    }

    private void FlyFrom(Vector3 place)
    {
        if (World.IsHeadless || !box.Object.Active)
            return;
        var icon = box.icon!.Object;
        // Not among the boxes, which would make room for it.
        var emblem = SlerpTournamentStar.Spawn(GamePlayUI.instance.Standings!.Parent!, Manager.CurrentTournament.Emblem(), place);
        Object.PlaySound("tournament_collection");
        emblem.Hop(icon, FlightSeconds);
    }
}
