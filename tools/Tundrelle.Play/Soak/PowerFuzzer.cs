using Tundrelle.Engine;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Soak;

/// <summary>Presses powers and taps cells at random moments, legal or not, and keeps its own account of the stock.</summary>
internal sealed class PowerFuzzer
{
    private const int MostGiven = 5;
    private const int MostActions = 7;
    private const float LongestPause = 0.9f;

    private readonly LevelGame _game;
    private readonly Chance _chance;
    private readonly Dictionary<int, int> _owned = [];

    public PowerFuzzer(LevelGame game, Chance chance)
    {
        (_game, _chance) = (game, chance);
        foreach (int power in PowerPlayer.Ids)
            UserProfile.instance!.SetPowerCount(power, _owned[power] = chance.Range(0, MostGiven + 1), PowerSetOperation.ReceivedFree, isPowerUsed: false);
    }

    private GamePlay Board => _game.Board;

    /// <summary>What it did in its last round.</summary>
    public List<string> Actions { get; } = [];

    /// <summary>Plays a few actions without waiting for the board, and leaves no power armed. Returns a fault, or null.</summary>
    public string? Play()
    {
        Actions.Clear();
        for (int left = _chance.Range(2, MostActions); left > 0 && !_game.IsOver; left--)
        {
            if (Board.Powers.Armed is null || _chance.Range(0, 3) == 0)
                Press(_chance.Pick(PowerPlayer.Ids));
            else
                Tap(_chance.Pick(_chance.Pick(Board._BlockList)));
            _game.World.Run(_chance.Range(0, LongestPause));
        }
        _game.World.RunUntil(() => InputController.canInput || Board.Powers.Armed is null, LongestPause);
        if (Board.Powers.Armed is { IsCommitted: true } swap && Board.Cells.FirstOrDefault(swap.Accepts) is { } second)
            Tap(second);
        else if (Board.Powers.Armed is { } armed)
            Press(armed.Id);
        return Board.Powers.Armed is { } stuck ? $"power {stuck.Id} stays armed" : null;
    }

    /// <summary>A stock that differs from what was given less what was used, or null.</summary>
    public string? FindFault() => _owned.Where(static power => UserProfile.instance!.GetPowerCount(power.Key) != power.Value)
        .Select(static power => $"the stock of power {power.Key} is {UserProfile.instance!.GetPowerCount(power.Key)} and not {power.Value}").FirstOrDefault();

    private void Press(int power)
    {
        Actions.Add($"press {power}");
        double? health = BossElement.Of(Board)?.Health;
        Board.Powers.Press(power);
        if (BossElement.Of(Board)?.Health < health)
            _owned[power]--;
    }

    /// <summary>A power is spent with the first tap that it takes.</summary>
    private void Tap(BlockManager cell)
    {
        Actions.Add($"tap {cell}");
        var unspent = Board.Powers.Armed is { IsCommitted: false } armed ? armed : null;
        Board.Powers.Tap(cell);
        if (unspent is not null && (Board.Powers.Armed is null || unspent.IsCommitted))
            _owned[unspent.Id]--;
    }
}
