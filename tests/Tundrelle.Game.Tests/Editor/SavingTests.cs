using Tundrelle.Engine.Storage;
using Tundrelle.Game.Editor;
using Tundrelle.Game.Editor.Files;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Editor;

public class SavingTests
{
    private const string ByHand = """
        <!-- A level made by hand. -->
        <Stage>
          <Block><BlockTag>46,46,46</BlockTag><BlockTag>46,46,46</BlockTag></Block>
          <Candy><CandyTag>16,0,0</CandyTag><CandyTag>0,0,0</CandyTag></Candy>
          <NoOfColors>5</NoOfColors>
          <Mode>Moves</Mode>
          <NoOfMoves>18</NoOfMoves>
          <Star>1,2,3</Star>
          <Objectives>True,False,False</Objectives>
          <TargetScore>500</TargetScore>
          <Remark>unknown to the game</Remark>
          <posAreaX>-1,0</posAreaX><posAreaY>-1,0</posAreaY><posAreaWidth>-1,2</posAreaWidth><posAreaHeight>-1,2</posAreaHeight>
          <ColorToDisplay><ColorNo>3,1</ColorNo><ColorProb>30,20</ColorProb></ColorToDisplay>
        </Stage>
        """;

    [Fact]
    public void A_save_changes_only_the_edited_elements()
    {
        var open = new OpenEditor(file: "\uFEFF" + ByHand);
        open.Gui.Type("No of Moves", "30");
        open.Save();
        Assert.Equal(ByHand.Replace(">18<", ">30<"), open.FileOf(OpenEditor.NewLevel)!.ReplaceLineEndings("\n"));

        open.Editor.Draft.Set(static level => level with { Objects = new() { PositiveAreas = [level.Objects.PositiveAreas[0] with { Anchor = new(0, 1) }] } });
        Assert.Equal(new CellPosition(0, 1), Assert.Single(open.Save().Objects.PositiveAreas).Anchor);
        Assert.Contains("<!-- A level made by hand. -->", open.FileOf(OpenEditor.NewLevel));
        Assert.Contains("<Remark>", open.FileOf(OpenEditor.NewLevel));
    }

    [Fact]
    public void A_save_fills_in_limits_an_objective_counters_and_layers_and_shows_them()
    {
        var open = new OpenEditor();
        foreach (var (field, text) in new[] { ("No of Moves", "0"), ("Colors", "2"), ("2 Star", "") })
            open.Gui.Type(field, text);
        open.Editor.Draft.Set(static level => level.PaintCandy(new(0, 0), 16).PaintCandy(new(0, 1), 54).PaintCandy(new(0, 2), 153).PaintCandy(new(0, 3), 12));
        var saved = open.Save();
        Assert.Equal((25, 3, 1000), (saved.Limits.Limit, saved.Limits.Colors, saved.Objectives.TargetScore));
        Assert.Equal([0, 2000, 0], saved.Limits.Stars);
        Assert.Equal((9, 1, 5, 5, null), (saved.Counters.Bomb, saved.Counters.NegativeBugMoves, saved.Counters.Jars.Single(), saved.Counters.Rock, saved.Counters.AddedTime));
        Assert.Equal(("25", "3"), (open.Gui["No of Moves"].Value, open.Gui["Colors"].Value));

        open.Editor.Draft.Set(static level => level.PaintCell(new(5, 0), 3).PaintCell(new(5, 1), 48) with
        {
            Objectives = level.Objectives with { Set = new HashSet<Objective> { Objective.Jelly, Objective.Stone, Objective.Flower } },
        });
        var goals = open.Save().Objectives;
        Assert.Equal((2, 4, 1, null), (goals.JellyLayers, goals.StoneLayers, goals.Flowers, goals.TargetScore));
    }

    [Fact]
    public void A_bad_text_stays_in_its_field_and_refuses_the_save_from_any_window()
    {
        var open = new OpenEditor();
        open.Gui.Type("1 Star", "12o");
        open.Gui.Click("Sticks");
        open.Gui.Click("Save");
        Assert.Contains("1 Star: \"12o\" is not a whole number", open.Gui.Texts);
        Assert.Null(open.FileOf(OpenEditor.NewLevel));

        open.Gui.Click("Ok");
        open.Gui.Click("Problem 1/Go to Menu");
        Assert.Equal("12o", open.Gui["1 Star"].Value);
        Assert.NotNull(open.Gui["1 Star"].Look!.Fault);
        open.Gui.Type("1 Star", "120");
        Assert.Equal(120, open.Save().Limits.Stars[0]);
    }

    [Fact]
    public void A_level_that_could_not_be_read_back_is_a_problem()
    {
        var open = new OpenEditor(file: ByHand);
        open.Editor.Draft.Set(static level => level with { Objectives = level.Objectives.Adding(Objective.Ingredients) with { Ingredients = 1, IngredientExits = [7] } });
        Assert.Contains(open.Problems, static problem => problem.Severity == Severity.Error);
        open.Gui.Click("Save");
        Assert.Equal(("The level was not saved", ByHand), (open.Gui.DialogTitle, open.FileOf(OpenEditor.NewLevel)));
    }

    [Fact]
    public void Stars_go_to_the_variants_and_a_damaged_one_is_skipped_and_named()
    {
        var open = new OpenEditor("5", ByHand);
        open.Put("5_1", "<Level>");
        open.Put("5_H", ByHand);
        open.Gui.Type("3 Star", "900");
        Assert.Equal(900, open.Save().Limits.Stars[2]);
        Assert.Contains("Level-5_1.xml", open.Gui.Texts);
        Assert.Equal(("<Level>", ByHand.Replace("1,2,3", "1,2,900"), null), (open.FileOf("5_1"), open.FileOf("5_H")!.ReplaceLineEndings("\n"), open.FileOf("5_SP")));
    }

    [Fact]
    public void A_level_named_by_a_word_has_no_variants()
    {
        var open = new OpenEditor("Castle", ByHand);
        open.Put("Castle_1", ByHand);
        open.Gui.Type("3 Star", "900");
        Assert.Equal((900, ByHand), (open.Save().Limits.Stars[2], open.FileOf("Castle_1")));
    }

    [Fact]
    public void After_a_save_under_another_name_the_editor_means_the_new_file()
    {
        var open = new OpenEditor("5", ByHand);
        open.Gui.Type("Level", "6");
        open.Save();
        open.Gui.Type("No of Moves", "30");
        open.Gui.Click("Next");
        open.Gui.Click("Save");
        Assert.Equal((ByHand, 30), (open.FileOf("5"), LevelDocument.Read(open.FileOf("6")!, "6").Limits.Limit));
    }

    [Theory]
    [InlineData("Cancel", 7)]
    [InlineData("Save", 30)]
    public void Another_level_is_replaced_only_after_a_question(string answer, int moves)
    {
        var open = new OpenEditor("5", ByHand);
        open.Put("6", ByHand.Replace(">18<", ">7<"));
        open.Gui.Type("No of Moves", "30");
        open.Gui.Type("Level", "6");
        open.Gui.Click("Save");
        open.Gui.Click(answer);
        Assert.Equal(moves, LevelDocument.Read(open.FileOf("6")!, "6").Limits.Limit);
    }

    [Fact]
    public void A_shipped_level_replaces_the_own_one_of_its_name_only_after_a_question()
    {
        var open = new OpenEditor("5", ByHand);
        open.Gui.Click("Person");
        open.Gui.Click("Resource");
        open.Gui.Click("Load");
        open.Gui.Click("Local");
        open.Gui.Click("Save");
        Assert.Equal(("Save To Local", ByHand), (open.Gui.DialogTitle, open.FileOf("5")));
    }

    [Fact]
    public void Whoever_leaves_a_changed_shipped_level_is_told_that_a_save_replaces_the_own_one()
    {
        var open = new OpenEditor("5", ByHand);
        open.Gui.Click("Person");
        open.Gui.Click("Resource");
        open.Gui.Click("Load");
        open.Gui.Click("Menu");
        open.Gui.Type("No of Moves", "30");
        open.Gui.Click("Next");
        Assert.Contains("Replace Level-5.xml by this level?", open.Gui.Texts);
    }

    [Theory]
    [InlineData("")]
    [InlineData("../5")]
    [InlineData("5.xml")]
    public void A_bad_name_is_reported_and_writes_nothing(string name)
    {
        var open = new OpenEditor();
        open.Gui.Type("Level", name);
        open.Gui.Click("Save");
        Assert.Equal("The level needs a name", open.Gui.DialogTitle);
        Assert.DoesNotContain(open.World.Store.List(""), static file => file.Contains("Level-"));
    }

    [Fact]
    public void A_failed_write_is_reported_and_the_level_stays_unsaved()
    {
        var folder = Directory.CreateTempSubdirectory();
        using (var store = new DiskStore(folder.FullName))
        {
            folder.CreateSubdirectory($"Level-{OpenEditor.NewLevel}.xml");
            var open = new OpenEditor(store: store);
            open.Gui.Click("Time");
            open.Gui.Click("Save");
            Assert.Equal(("The level was not saved", true), (open.Gui.DialogTitle, open.Editor.Draft.IsChanged));
        }
        folder.Delete(recursive: true);
    }

    [Fact]
    public void Reset_gives_an_empty_level_of_the_same_author_and_writes_nothing()
    {
        var open = new OpenEditor(file: ByHand);
        GameEditor.Folder = LevelFolder.Resource;
        open.Gui.Type("Author", "Ann");
        open.Gui.Type("Colors", "x");
        open.Gui.Click("43 Jelly");
        open.Gui.Click("Reset");
        open.Press(0, 0);
        Assert.Equal((ByHand, LevelFolder.Local), (open.FileOf(OpenEditor.NewLevel), GameEditor.Folder));

        open.Save();
        Assert.Equal((LevelDocument.OfSide(9) with { Author = "Ann", Limits = new() { Stars = [0, 0, 0] } }).Write(), open.FileOf(OpenEditor.NewLevel));
    }

    [Fact]
    public void The_rules_of_a_window_default_the_draft_but_leave_out_only_from_the_file()
    {
        var draft = new LevelDraft(LevelDraft.Empty);
        draft.Set(static level => level with { Prizes = new() { CandyBag = [new(1, 60)] } });
        var (completed, problems, text) = Review.Of(draft, [new BagRules()]);
        Assert.Equal((true, false), (draft.IsEdited(static level => level.Prizes), draft.IsEdited(static level => level.Grid with { Sticks = [] })));
        Assert.Equal(("Bag", "filled in", 1), (Assert.Single(problems).Window, completed.Author, completed.Prizes.CandyBag.Count));
        Assert.Equal((true, false), (text!.Contains("filled in"), text.Contains("CandyBag")));
    }

    private sealed class BagRules : IDraftRules
    {
        public string Title => "Bag";

        public IEnumerable<string> Elements => [];

        public IEnumerable<Problem> Problems(LevelDocument level) => [new(Severity.Probability, "The powers total 60.")];

        public LevelDocument ApplyDefaults(LevelDocument level) => level with { Author = "filled in" };

        public LevelDocument LeaveOut(LevelDocument level) => level with { Prizes = new() };
    }
}
