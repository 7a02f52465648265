using Tundrelle.Engine.Text;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Events.LevelTournaments.Play;

/// <summary>The rescue offer's badge of the levels that a five-level run has won so far.</summary>
public sealed class StreakStake : Component
{
    internal static Stake Entry => new(StakeKind.Level_5, "Parts/LevelEvents/Stake", static () => PointBank.IsBanking && UserProfile.CurrentLevel > 1)
    {
        Panel = "Parts/LevelEvents/Streak",
        ShowsPanel = static () => PointBank.IsBanking,
    };

    protected override void OnEnable()
        => Object.FindBelow("Text")!.Get<Label>()!.setTextWithID("txt_level", new TextFormation("###", $"{UserProfile.CurrentLevel - 1}/5"));
}
