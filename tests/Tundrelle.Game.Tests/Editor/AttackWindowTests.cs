using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements.SmallYeti;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Tests.Editor;

public class AttackWindowTests
{
    private const string Mole = "Mole Attacks Prob.", Yeti = "Yeti Attacks Prob.";

    [Fact]
    public void Attacks_that_the_other_boss_would_take_over_are_listed_with_their_window()
    {
        var open = new OpenEditor();
        open.Editor.Draft.Set(static level => level with
        {
            Objectives = level.Objectives.Adding(Objective.SecondBoss),
            Bosses = new() { Mole = new() { Attacks = [new(20, 100)] }, Yeti = new() { Health = 9, AttackIntervals = [3], Attacks = [new(1, 100)] } },
        });
        Assert.True(open.Problems is [{ Severity: Severity.Warning, Window: "Mole Attacks Prob.", Text: "Yeti would use these attacks of the Mole." }]);
    }

    [Fact]
    public void The_mole_saves_its_interval_colours_and_rocket_health_and_attacks_that_total_100()
    {
        var open = Opened(Mole, "Boss");
        foreach (string label in new[] { "Tin", "2 Layer Tin", "Boss Health Reduce Count", "Red", "2 x 2" })
            open.Gui.Click(label);
        open.Gui.Type("Attack interval", "2,5");
        open.Gui.Type("Tin/Prob", "70");
        Assert.Equal(Mole, Assert.Single(open.Problems, static problem => problem.Severity == Severity.Probability).Window);
        Assert.False(open.Gui.Has("3s-2j-c"));

        open.Gui.Type("2 Layer Tin/Prob", "30");
        var bosses = open.Save().Bosses;
        Assert.Equal([new(20, 70), new(28, 30)], bosses.Mole.Attacks);
        Assert.Equal([2, 5], bosses.Mole.AttackIntervals);
        Assert.Equal([new(6, 2)], bosses.Mole.Colors);
        Assert.Equal((5, null), (bosses.SmallRocketHealth, bosses.LargeRocketHealth));

        open.Show(Yeti);
        Assert.True(open.Gui.IsOn("2 x 2"));
        Assert.False(open.Gui.IsOn("Boss Health Reduce Count"));
    }

    [Fact]
    public void The_yeti_needs_no_total_and_small_yetis_get_their_count_and_a_move_interval()
    {
        var open = Opened(Yeti, "Boss2");
        open.Gui.Click("Small Yeti");
        open.Gui.Type("Count", "4");
        open.Gui.Type("Move Interval", "0");
        var saved = open.Save();
        Assert.Equal([5], saved.Bosses.SmallYetiMoves);
        Assert.Equal(4, BoardText.Build(new World(new WorldOptions { Content = TestContent.All }), saved).Elements.Get<SmallYetiElement>().smallYetiCounter);

        open.Gui.Click("Small Yeti");
        open.Gui.Click("Vertical");
        open.Gui.Type("Vertical/Prob", "40");
        saved = open.Save();
        Assert.Equal([new(2, 40)], saved.Bosses.Yeti.Attacks);
        Assert.Empty(saved.Bosses.SmallYetiMoves);
    }

    [Fact]
    public void Loaded_values_that_differ_from_the_fixed_ones_outlast_opening_the_window()
    {
        var level = LevelDocument.OfSide(9) with { Bosses = new() { Mole = new() { Colors = [new(1, 7)] }, LargeRocketHealth = 12 } };
        var open = new OpenEditor(level);
        open.Show(Mole);
        Assert.True(open.Gui.IsOn("Blue") && open.Gui.IsOn("3 x 3"));
        Assert.Equal(level.Write(), open.Editor.Review.Text);
    }

    private static OpenEditor Opened(string window, string objective)
    {
        var open = new OpenEditor();
        open.Show("Objectives");
        open.Gui.Click(objective);
        open.Show(window);
        open.Gui.Click("Boss Attack Probablity");
        return open;
    }
}
