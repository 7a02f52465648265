namespace Tundrelle.Game.Level.Documents;

/// <summary>What the intervals of conveyors count.</summary>
public enum ConveyorMode
{
    Still = -1,
    Moves = 0,
    Time = 1,
}
