using Tundrelle.Game.Editor;
using Tundrelle.Game.Editor.Files;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Sources;

namespace Tundrelle.Game.Tests.Editor;

public class ShippedLevelsTests
{
    private static readonly string[] s_neverShipped = ["Preset", "has none", "cannot be won", "are ordered", "overlaps", OpenEditor.StarProblem];

    /// <summary>Every hand-made level and every 40th of the others; all of them with ALL_LEVELS=1 in the environment.</summary>
    [Theory]
    [InlineData(AssetBundleLoader.NormalLevels)]
    [InlineData(AssetBundleLoader.EventLevels)]
    [InlineData(AssetBundleLoader.ThemeLevels)]
    public void A_shipped_level_is_saved_as_it_was_except_for_what_is_edited(string kind)
    {
        var open = new OpenEditor();
        var (editor, bundle) = (open.Editor, new LevelBundle(TestContent.All.Files, kind));
        int stride = Environment.GetEnvironmentVariable("ALL_LEVELS") is null ? 40 : 1;
        string[] names = [.. bundle.Names.Order().Where((name, index) => index % stride == 0 || TestContent.All.Files.Has($"{kind}/{name}"))];
        Assert.NotEmpty(names);
        GameEditor.Folder = LevelFolder.Resource;
        foreach (string name in names)
        {
            editor.LoadLevel(LevelName.Parse(name["Level-".Length..])!);
            string text = bundle.ReadText(name)!;
            var shipped = LevelDocument.Read(text, name);
            Assert.DoesNotContain(editor.Review.Problems.Select(problem => (name, problem.Severity, problem.Text)), static found => found.Severity != Severity.Warning);
            Assert.DoesNotContain(editor.Review.Problems.Select(problem => $"{name} {problem.Text}"), static found => s_neverShipped.Any(found.Contains));
            Assert.Equal(name + text, name + editor.Review.Text);

            editor.Draft.Set(static level => level with { Author = "someone" });
            Assert.Equal(name + (shipped with { Author = "someone" }).Write(), name + LevelDocument.Read(editor.Review.Text!, name).Write());
            Assert.All(LinesOf(text).Except(LinesOf(editor.Review.Text!)), static lost => Assert.StartsWith("<Author>", lost));
        }

        static string[] LinesOf(string text) => text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
    }
}
