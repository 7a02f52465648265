using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Events.LevelTournaments;
using Tundrelle.Game.Events.Season;

namespace Tundrelle.Game.Events.Outside;

/// <summary>Makes its label show the player's rank.</summary>
public sealed class GameOnPlayerRank : Component
{
    protected override void OnEnable()
    {
        GameOnController.Instance.OnGameOnRankUpdated += Refresh;
        Refresh();
    }

    protected override void OnDisable() => GameOnController.Instance.OnGameOnRankUpdated -= Refresh;

    private void Refresh() => Get<Label>()!.Text = Ranks.Text(GameOnController.Instance.GameOnCurrentRank);
}

/// <summary>Makes its label show the player's score.</summary>
public sealed class GameOnPlayerScore : Component
{
    protected override void OnEnable()
    {
        GameOnController.Instance.OnGameOnScoreUpdated += Refresh;
        Refresh();
    }

    protected override void OnDisable() => GameOnController.Instance.OnGameOnScoreUpdated -= Refresh;

    private void Refresh() => Get<Label>()!.Text = GameOnController.Instance.GameOnCurrentScore.ToString("N0", CultureInfo.InvariantCulture);
}

/// <summary>Feeds the <see cref="StandingBox"/> on its object with the stored score plus the points of the level being played.</summary>
public sealed class GameOnScoreUpdate_Gameplay : Component
{
    private static GameOnController Model => GameOnController.Instance;

    protected override void OnEnable()
    {
        Model.OnTournamentScoreUpdateGameplay += ShowEarned;
        Get<StandingBox>()!.ShowRank(Model.GameOnCurrentRank);
        ShowEarned(0);
    }

    protected override void OnDisable() => Model.OnTournamentScoreUpdateGameplay -= ShowEarned;

    private void ShowEarned(int scoreToAdd)
    {
        if (Model.isGameOnTournamentRunning)
            Get<StandingBox>()!.ShowScore(scoreToAdd + (PointBank.IsBanking ? SeasonGhosts.Bank.Total : Model.GameOnCurrentScore));
    }
}
