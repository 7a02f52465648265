using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Replays;

namespace Tundrelle.Play.Games;

/// <summary>Spends the player's stock of powers on random cells, for recorded games.</summary>
internal static class PowerPlayer
{
    public static readonly int[] Ids =
        [PowerId.PlusOne, PowerId.Hammer, PowerId.Swap, PowerId.FillTray, PowerId.Rocket, PowerId.Bomb, PowerId.CookieBreaker];

    /// <summary>A use of the power of which most are left; null when none can be used.</summary>
    public static PlayerMove? Choose(GamePlay board, Chance chance)
    {
        var profile = UserProfile.instance!;
        foreach (int id in Ids.Where(id => profile.GetPowerCount(id) > 0).OrderByDescending(profile.GetPowerCount))
        {
            if (id == PowerId.Rocket && board.Rules.IsOpen(Objective.FirstBoss))
                return new PlayerMove(0, 0, 0, 0, id);
            if (board.Powers.Find(id) is not { } power || board.Cells.Where(power.Accepts).ToList() is not { Count: > 0 } cells)
                continue;
            chance.Shuffle(cells);
            return PlayerMove.Of(cells[0], id == PowerId.Swap ? cells[1] : null) with { Power = id };
        }
        return null;
    }
}
