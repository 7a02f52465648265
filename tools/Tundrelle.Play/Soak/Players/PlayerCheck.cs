using Tundrelle.Engine;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Rewards;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Play.Journeys;

namespace Tundrelle.Play.Soak.Players;

/// <summary>What must hold in one run of the program, whatever the player does.</summary>
internal sealed class PlayerCheck
{
    /// <summary>Seconds after which an input gate that stays shut will never open.</summary>
    private const double Patience = 120;

    /// <summary>Seconds for which the player goes on while the gate is shut.</summary>
    private const double Haste = 15;

    private readonly World _world;
    private readonly Hand _hand;
    private string? _fault;
    private double _lastOpen;

    /// <param name="saved">What the player owned at the end of the last run; null when that is not known.</param>
    /// <param name="gift">Coins that the player gets to spend.</param>
    /// <param name="mayLoseProgress">Files are damaged: the game may say so, and begin anew.</param>
    public PlayerCheck(World world, Holdings? saved, int gift, bool mayLoseProgress)
    {
        (_world, _hand) = (world, new Hand(world));
        world.Log.Sink = text =>
        {
            if (text.StartsWith("error", StringComparison.Ordinal) && !(mayLoseProgress && text.Contains("(kept as", StringComparison.Ordinal)))
                _fault ??= text;
        };
        UserProfile.Loaded += () =>
        {
            if (saved is not null && !saved.AreKeptIn(Holdings.Now))
                _fault ??= $"the player had {saved} and found {Holdings.Now}";
            if (UserProfile.instance!.HasLostProgress && !mayLoseProgress)
                _fault ??= "the profile could not be read";
            if (gift > 0)
                UserProfile.AddCurrency(gift, GoldType.Free);
        };
    }

    /// <summary>The first fault, or null.</summary>
    public string? FindFault()
    {
        _fault ??= Holdings.FindNegative() ?? FindRunningLevel();
        if (IsOpen())
            _lastOpen = _world.RealTime;
        else if (_fault is null && _world.RealTime > _lastOpen + Haste && !WaitForInput())
            _fault = $"{StackManager.instance.PeekScreenName()} takes no input for {Patience} s: {Hindrances()}";
        return _fault;
    }

    private static string Hindrances() => $"{PlayersTurn.Hindrances}, paused by [{string.Join(", ", PlayState.PausedBy)}]";

    /// <summary>A window that lies over a level must pause it.</summary>
    private static string? FindRunningLevel()
    {
        const Hindrance Rest = Hindrance.Pause | Hindrance.Opening | Hindrance.Ending;
        return (PlayersTurn.Hindrances & (Hindrance.Window | Rest)) == Hindrance.Window
            ? $"the level runs on under {StackManager.instance.PeekScreenName()}" : null;
    }

    private bool WaitForInput()
    {
        for (int second = 0; second < Patience && !IsOpen(); second++)
            _world.Run(1);
        return IsOpen();
    }

    /// <summary>Adverts and sheets take clicks while the gate is shut for everything else.</summary>
    private bool IsOpen()
        => InputController.canInput || _world.WantsToEnd || _world.WantsToRestart || _hand.Buttons.Any(button => _world.Pointer.Gate(button));
}
