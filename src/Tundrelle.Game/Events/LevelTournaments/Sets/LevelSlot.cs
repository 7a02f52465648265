namespace Tundrelle.Game.Events.LevelTournaments;

/// <summary>Names a level set, as "2_3" in the preferences.</summary>
/// <param name="Group">The "-s" number of its level files.</param>
/// <param name="Set">The "-p" number.</param>
public readonly record struct LevelSlot(int Group, int Set)
{
    public static LevelSlot First => new(1, 1);

    public static LevelSlot? Read(string text)
        => text.Split('_') is [var first, var second] && int.TryParse(first, out int group) && group > 0 && int.TryParse(second, out int set)
            ? new(group, set)
            : null;

    public override string ToString() => $"{Group}_{Set}";
}
