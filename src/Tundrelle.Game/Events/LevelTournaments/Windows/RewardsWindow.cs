using Tundrelle.Engine.Binding;
using Tundrelle.Game.Events.Leaderboards;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Events.LevelTournaments.Windows;

/// <summary>A window that lists the rewards of the run.</summary>
public abstract class RewardsWindow : Popup
{
    public PrizeRow rewardsContainer { get; set; } = null!;

    protected static LevelTournamentManager Manager => LevelTournamentManager.instance;

    protected static IReadOnlyList<RewardDetails> Rewards => Manager.CurrentTournamentDetails?.rewards ?? [];

    [Bound]
    public void OnClosePressed() => Answer(Close);

    protected void ShowRewards(IEnumerable<RewardDetails> rewards)
    {
        rewardsContainer.Show(rewards);
        rewardsContainer.PopIn(0.35f);
    }

    protected void CloseWhen(Func<bool> isOver) => Start(CloseAfter(Wait.Until(isOver)));

    private IEnumerator<Wait> CloseAfter(Wait wait)
    {
        yield return wait;
        Close();
    }
}
