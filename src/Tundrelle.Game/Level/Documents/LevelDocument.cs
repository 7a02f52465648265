using System.Xml;
using System.Xml.Linq;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Level.Documents;

/// <summary>
/// One level as its file describes it: the starting board, goals, limits and scheduled objects. The game reads and writes level
/// files only through this type.
/// </summary>
public sealed record LevelDocument
{
    public const int MaxCharacters = 1 << 20;


    public required LevelGrid Grid { get; init; }
    public LevelLimits Limits { get; init; } = new();
    public required LevelObjectives Objectives { get; init; }
    public ColorOdds Colors { get; init; } = new();
    public IReadOnlyList<TopEntry> TopEntries { get; init; } = [];
    public Conveyors Conveyors { get; init; } = new();
    public CandyCounters Counters { get; init; } = new();
    public Prizes Prizes { get; init; } = new();
    public BoardObjects Objects { get; init; } = new();
    public BossRules Bosses { get; init; } = new();
    public MovingObjects MovingObjects { get; init; } = new();
    public Diamonds Diamonds { get; init; } = new();

    /// <summary>Cells in pairs: what leaves the board at the first comes back at the second. An odd last one leads nowhere.</summary>
    public IReadOnlyList<CellPosition> Teleports { get; init; } = [];

    public FireRule? Fire { get; init; }
    public string? Author { get; init; }

    /// <summary>Parses a level. There is no partial result.</summary>
    /// <param name="file">The file name for error messages.</param>
    /// <exception cref="LevelDocumentException">The text is not a level.</exception>
    public static LevelDocument Read(string text, string file)
    {
        if (text.Length > MaxCharacters)
            throw new LevelDocumentException(file, "", 1, 1, $"a level has at most {MaxCharacters} characters, this file has {text.Length}");
        try
        {
            return Read(new LevelSource(XMLParser.ParseForeign(text, LoadOptions.SetLineInfo).Root!, file));
        }
        catch (XmlException error)
        {
            // The error for a prohibited DTD has no line number.
            throw new LevelDocumentException(file, "", Math.Max(1, error.LineNumber), Math.Max(1, error.LinePosition), error.Message, error);
        }
    }

    /// <summary>The text of the level's file.</summary>
    /// <exception cref="LevelDocumentException">A required element is missing, so the file could not be read back.</exception>
    public string Write()
    {
        string text = WriteUnchecked();
        Read(text, Author is null ? "new level" : $"new level by {Author}");
        return text;
    }

    /// <summary>The text of the level's file, in which all that is the same as in <paramref name="source"/> keeps its form.</summary>
    /// <inheritdoc cref="Write()"/>
    public string WriteOver(string source) => LevelRewrite.Of(this, source);

    /// <summary>A text that is equal for equal levels, even for those that could not be read back.</summary>
    internal string WriteUnchecked()
    {
        var root = new XElement("Level");
        Write(new LevelTarget(root));
        return root.ToString();
    }

    /// <summary>
    /// A plain level from a drawing of its board: cells separated by blanks, rows by line ends. A cell is 1 to 7 for a candy of that
    /// colour, ? for a random one, . for an empty cell, # for a gap, or any kind of cell and candy as in 14:8.
    /// </summary>
    public static LevelDocument FromText(string board) => new()
    {
        Grid = new()
        {
            Cells =
            [
                .. board
                    .Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
                    .Select(row => Array.ConvertAll(row.Split(' ', StringSplitOptions.RemoveEmptyEntries), DrawnCell)),
            ],
        },
        Objectives = new() { Set = new HashSet<Objective> { Objective.Score }, TargetScore = 1000 },
    };

    /// <summary>A plain level on a square board full of random candies.</summary>
    public static LevelDocument OfSide(int side)
        => FromText(string.Join('\n', Enumerable.Repeat(string.Join(' ', Enumerable.Repeat("?", side)), side)));

    private static LevelDocument Read(LevelSource root)
    {
        var grid = LevelGrid.Read(root);
        var source = root.OnBoard(grid.Rows, grid.Columns);
        var objectives = LevelObjectives.Read(source);
        var level = new LevelDocument
        {
            Grid = grid,
            Limits = LevelLimits.Read(source),
            Objectives = objectives,
            Colors = ColorOdds.Read(source),
            TopEntries = TopEntry.ReadAll(source),
            Conveyors = Conveyors.Read(source, grid),
            Counters = CandyCounters.Read(source),
            Prizes = Prizes.Read(source),
            Objects = BoardObjects.Read(source, objectives),
            Bosses = BossRules.Read(source),
            MovingObjects = MovingObjects.Read(source),
            Diamonds = Diamonds.Read(source),
            Teleports = [.. source.Items("teleportBlocks", ';').Select(item => ReadTeleport(source, item))],
            Fire = FireRule.Read(source),
            Author = source.Text("Author"),
        };
        CounterNeed.Check(source, level);
        ColorOdds.Check(source, level);
        return level;
    }

    private void Write(LevelTarget target)
    {
        Grid.Write(target);
        Limits.Write(target);
        Objectives.Write(target);
        Objects.Write(target);
        target.List("teleportBlocks", Teleports.Select(cell => $"{cell.Row}_{cell.Column}"), ';');
        MovingObjects.Write(target);
        Bosses.Write(target);
        Colors.Write(target);
        TopEntry.WriteAll(target, TopEntries);
        Diamonds.Write(target, isNeeded: CounterNeed.Diamonds.ReasonIn(this) is not null);
        Counters.Write(target, this);
        Prizes.Write(target);
        Conveyors.Write(target);
        Fire?.Write(target);
        Grid.WriteSticks(target);
        if (Author is not null)
            target.Text("Author", Author);
    }

    private static CellPosition ReadTeleport(LevelSource source, string item)
    {
        var cell = source.Numbers("teleportBlocks", item, '_');
        return cell.Count == 2 && source.IsOnBoard(cell[0], cell[1])
            ? new(cell[0], cell[1])
            : throw source.Fault("teleportBlocks", $"\"{item}\" is not a cell of the board");
    }

    private static LevelCell DrawnCell(string drawn) => drawn switch
    {
        "?" => new(CellCode.Plain),
        "." => new(CellCode.PlainEmpty),
        "#" => new(CellCode.Gap),
        _ when drawn.Split(':') is [var code, var candy] => new(int.Parse(code), int.Parse(candy)),
        _ => new(CellCode.Plain, int.Parse(drawn)),
    };
}
