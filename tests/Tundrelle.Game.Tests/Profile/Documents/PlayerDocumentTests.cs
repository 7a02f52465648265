using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Profile.Documents;

public sealed class PlayerDocumentTests
{
    /// <summary>The store writes a file when it gets to it, here at the restart.</summary>
    [Fact]
    public void A_save_is_a_snapshot_that_later_changes_do_not_reach()
    {
        var killed = new ProfileWorld(new MemoryStore());
        for (int step = 1; step <= 2; step++)
        {
            UserProfile.AddCurrency(step, GoldType.Free);
            killed.World.Preferences.SetInt("step", step);
            if (step == 1)
                killed.World.Step();
        }
        int coins = UserProfile.CurrencyBalance;

        var next = new ProfileWorld(killed.World.Store);
        Assert.Equal((coins - 2, 1), (UserProfile.CurrencyBalance, next.World.Preferences.GetInt("step")));
    }
}
