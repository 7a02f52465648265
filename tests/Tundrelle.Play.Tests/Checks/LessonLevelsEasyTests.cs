using Tundrelle.Engine;
using Tundrelle.Engine.Storage;
using Tundrelle.Levels.Lines;
using Tundrelle.Play.Checks.Levels;
using Xunit;

namespace Tundrelle.Play.Tests.Checks;

public sealed class LessonLevelsEasyTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("lessons").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_lesson_moved_to_another_level_is_reported_for_both_levels()
    {
        var lines = LevelSet.LessonLevels.Select(static level => $"<lesson level='{(level == 121 ? 122 : level)}' script='Any'/>");
        File.WriteAllText(Path.Combine(_folder, "LessonLevels.xml"), $"<lessons>{string.Concat(lines)}</lessons>");

        var found = new LessonLevelsEasy().Run(new GameContent { Files = new ResourceLibrary(_folder) });

        Assert.Collection(found,
            static fault => Assert.StartsWith("level 122 is not among", fault.Text),
            static fault => Assert.StartsWith("level 121 has no lesson", fault.Text));
    }
}
