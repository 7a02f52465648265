namespace Tundrelle.Game.Level.Documents;

/// <summary>What runs out in a level.</summary>
public enum LevelMode
{
    Moves,
    Time,
}
