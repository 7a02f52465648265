using System.CommandLine;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Play.Games;

/// <summary>Prints a level's board as text.</summary>
internal sealed class ShowCommand : Verb
{
    private readonly Argument<string> _path = new("path") { Description = "The level document" };

    public ShowCommand() : base("show", "Prints the board of a level document") => Add(_path);

    protected override int Run(ParseResult arguments)
    {
        string path = arguments.GetRequiredValue(_path);
        var level = LevelDocument.Read(File.ReadAllText(path), path);
        foreach (var row in level.Grid.Cells)
            Console.WriteLine(string.Join(' ', row.Select(static cell => $"{Sign(cell),5}")));
        Console.WriteLine($"{level.Limits.Mode} {level.Limits.Limit}, colours {level.Limits.Colors}, stars {string.Join(' ', level.Limits.Stars)}");
        Console.WriteLine($"goals: {string.Join(", ", level.Objectives.Set)}");
        foreach (var order in level.Objectives.Orders)
            Console.WriteLine($"order {order.Kind}: {order.Count}");
        return 0;
    }

    private static string Sign(LevelCell cell) => (cell.Code.Value, cell.Candy) switch
    {
        (CellCode.Gap, _) => "#",
        (CellCode.Plain, LevelCell.RandomCandy) => "?",
        (CellCode.Plain, var candy) => $":{candy}",
        (var code, LevelCell.RandomCandy) => $"{code}",
        var (code, candy) => $"{code}:{candy}",
    };
}
