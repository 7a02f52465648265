namespace Tundrelle.Levels.Lines;

/// <summary>A level that the game can ask for.</summary>
/// <param name="Name">Its file's name after "Level-".</param>
/// <param name="Number">The number under which it is played.</param>
/// <param name="Known">The level of the map up to which its player knows the elements.</param>
/// <param name="Difficulty">What the curve plans for it.</param>
public sealed record Slot(string Name, int Number, int Known, Difficulty Difficulty)
{
    public string FileName => $"Level-{Name}";

    /// <summary>A regular level, of no tournament or theme.</summary>
    public bool IsOnMap => Name == $"{Number}";
}
