using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Play.Games;

/// <summary>Prints a level's board as text.</summary>
internal sealed class ShowCommand : ICommand
{
    public string Name => "show";

    public string Help => "PATH   prints the board of a level document";

    public int Run(string[] arguments)
    {
        if (arguments is not [var path])
            throw new UsageException("Name one level document.");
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
