using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Events.Leaderboards;

/// <summary>The middle of a winner's popup: final rank, score and prize.</summary>
public sealed class WinnerStage : Component
{
    /// <summary>Seconds until the medal has popped up.</summary>
    private const float MedalSeconds = 0.6f;

    public RankMedal? medal { get; set; }

    public Label? scoreText { get; set; }

    public PrizeRow? prize { get; set; }

    public SceneObject? confetti { get; set; }

    /// <summary>Plays the fanfare, and lets the rewards spring from the medal. It grants nothing.</summary>
    public void Show(int rank, int score, IEnumerable<RewardDetails> rewards)
    {
        Object.PlaySound("rankWin");
        medal!.Show(rank);
        scoreText!.Text = GameCurrency.Format(score);
        prize!.Show(rewards);
        prize.SpringFrom(medal.Object.Position, MedalSeconds);
        Later(MedalSeconds, () => confetti!.Active = true);
    }
}
