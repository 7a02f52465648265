using Tundrelle.Engine.Storage;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Screens.Rescue;

/// <summary>A level that was started from the map and stands at its rescue offer.</summary>
internal static class LostLevel
{
    public const string Offer = "RescueScreen-Ad";

    /// <param name="prepare">Runs on the open board, before the loss.</param>
    public static LevelScreen With(int coins, Action? prepare = null, int level = 1, IStore? store = null)
    {
        var game = MapLoop.OnMap(level, store);
        game.Play(level);
        SetCoins(coins);
        prepare?.Invoke();
        game.RunOutOfMoves();
        return game;
    }

    public static void SetCoins(int coins)
    {
        UserProfile.DeductCurrency(UserProfile.CurrencyBalance);
        UserProfile.AddCurrency(coins, GoldType.Free);
    }

    public static void RunOutOfMoves(this LevelScreen game)
    {
        LevelScreen.Lose();
        game.WaitForInput(Offer);
    }

    /// <summary>Waits until the extra moves have arrived.</summary>
    public static void WaitForMoves(this LevelScreen game)
    {
        game.WaitForInput("GamePlay");
        game.World.Run(2);
    }
}
