using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Tutorials;
using Tundrelle.Levels.Lines;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>The table of lessons names exactly the levels that the curve keeps easy for a lesson.</summary>
internal sealed class LessonLevelsEasy : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content)
    {
        if (LessonTrial.ReadTable(content) is not { } entries)
            return [];
        string file = content.Files.FileOf("LessonLevels") ?? "LessonLevels.xml";
        return
        [
            .. from entry in entries
               where entry.Level != 0 && !LevelSet.LessonLevels.Contains(entry.Level)
               select new ContentFault(file, entry.Line, $"level {entry.Level} is not among the lesson levels of {nameof(LevelSet)}"),
            .. from level in LevelSet.LessonLevels.Except(entries.Select(static entry => entry.Level))
               select new ContentFault(file, 0, $"level {level} has no lesson, but {nameof(LevelSet)} lists it as a lesson level"),
        ];
    }
}
