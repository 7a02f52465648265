using System.Text.Json;
using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Levels.Elements;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>Every element that a level file can hold has a row in the table of elements. Without one it could come on any level.</summary>
internal sealed class ElementsListed : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content)
    {
        string path = Path.GetFileNameWithoutExtension(ElementInfo.TableFile);
        var rows = content.Files.Parsed(path, ElementInfo.ReadTable) ?? [];
        var listed = rows.SelectMany(static row => row.Marks.Append(row.Name)).ToHashSet();
        var levels = LevelsIn.Of(content).Readable;
        return
            from element in Catalogue.All
            let missing = string.Join(", ", EntriesOf(element, levels).Except(listed))
            where missing.Length > 0
            select new ContentFault(content.Files.FileOf(path) ?? ElementInfo.TableFile, 0, $"{element.GetType().Name} needs a row with {missing}");
    }

    /// <summary>The marks of its numbers and goals. An element without any, which levels hold by its settings alone, is known by its name.</summary>
    private static IEnumerable<string> EntriesOf(Element element, IReadOnlyList<FoundLevel> levels)
    {
        string[] marks =
        [
            .. element.CellCodes.Select(static code => $"C{code}"),
            .. element.FileIds.Select(static id => $"F{id}"),
            .. element.Goals.Where(static look => look.IsReachable).Select(static look => look.Goal)
                .Select(static goal => goal.OrderKind < 0 ? $"G{(int)goal.Objective}" : $"O{goal.OrderKind}"),
        ];
        return marks.Length > 0 ? marks
            : levels.Any(level => element.IsIn(level.Level.Document)) ? [JsonNamingPolicy.KebabCaseLower.ConvertName(element.GetType().Name[..^nameof(Element).Length])]
            : [];
    }
}
