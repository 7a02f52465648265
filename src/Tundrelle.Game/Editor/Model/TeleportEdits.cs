using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Model;

/// <summary>Teleport markers are numbered by their place in the list. A removed one leaves a gap, so the others keep their partners.</summary>
public static class TeleportEdits
{
    public static CellPosition Cleared => new(-1, -1);

    public static LevelDocument ToggleTeleport(this LevelDocument level, CellPosition cell)
    {
        var markers = level.Teleports.ToList();
        if (markers.IndexOf(cell) is >= 0 and var marked)
            markers[marked] = Cleared;
        else if (markers.IndexOf(Cleared) is >= 0 and var free)
            markers[free] = cell;
        else
            markers.Add(cell);
        return level with { Teleports = markers[..(markers.FindLastIndex(static marker => marker != Cleared) + 1)] };
    }

    public static LevelDocument WithoutClearedTeleports(this LevelDocument level)
        => level with { Teleports = [.. level.Teleports.Where(static marker => marker != Cleared)] };

    public static IEnumerable<Problem> ProblemsOf(LevelDocument level)
    {
        var markers = level.Teleports;
        foreach (var (index, marker) in markers.Index().Where(static entry => entry.Item != Cleared))
        {
            string name = $"Teleport {index + 1} (row {marker.Row}, column {marker.Column})";
            int partner = index ^ 1;
            if (!level.Grid.Contains(marker))
            {
                yield return new(Severity.Error, $"{name} lies outside the board.") { Remove = level => level.ToggleTeleport(marker) };
            }
            else if (partner >= markers.Count || markers[partner] == Cleared)
            {
                // The game ignores an odd last marker; any other would pair all later ones anew.
                yield return new(index == markers.Count - 1 ? Severity.Warning : Severity.Error, $"{name} lacks its partner {partner + 1}.");
            }
        }
    }
}
