using Tundrelle.Game.Cloud;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Cloud.Runs;
using Tundrelle.Game.Events.Trophies;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Events;

/// <summary>What the windows of the trophy tournament need when they are shown alone: a run in which the player holds the silver crown.</summary>
internal static class TrophySamples
{
    private const int Wins = 3;
    private const int Level = 20;

    public static void Fill(SceneObject template)
    {
        if (template.GetBelow<TrophyTournamentScreen>() is null && template.GetBelow<TrophySwitch>(alsoInactive: true) is null)
            return;
        template.Active = false;
        var trophies = TrophyTournamentManager.instance;
        UserProfile.lastUnlokedLevel = Math.Max(UserProfile.lastUnlokedLevel, Level);
        trophies.StartTropyTournament(new TrophyTournamentDetails(new Row
        {
            ["EndDate"] = ServerTime.Write(World.Current.UtcNow.AddHours(71)),
            ["Rewards"] = "Stripe_1;Stripe_1,Bomb_1,OneMove_1;Stripe_1,Bomb_1,Rainbow_1,ThreeMove_1",
        }));
        World.Current.Preferences.SetString(StoredKeys.TrophyStatus, $"{Wins}_1");
        trophies.TrophyStatusCount = Wins;
        template.Active = true;
    }
}
