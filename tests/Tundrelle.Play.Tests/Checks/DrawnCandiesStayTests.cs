using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Play.Checks.Levels;
using Tundrelle.Play.Games;
using Xunit;

namespace Tundrelle.Play.Tests.Checks;

public class DrawnCandiesStayTests
{
    private static readonly LevelChoice s_umbrella = LevelChoice.OfNumber(22);

    [Fact]
    public void A_walnut_over_a_preset_candy_is_no_fault()
        => Assert.Null(DrawnCandiesStay.FaultOf(s_umbrella with { Document = s_umbrella.Document.PaintCell(new(5, 5), 32) }));

    [Fact]
    public void Preset_candies_that_leave_no_move_are_a_fault()
        => Assert.Contains("no move", DrawnCandiesStay.FaultOf(s_umbrella with { Document = LevelDocument.FromText("1 2 3 4\n3 4 1 2\n1 2 3 4") }));

    [Fact]
    public void Three_preset_candies_in_a_line_are_a_fault()
        => Assert.Contains("around row 8, column", DrawnCandiesStay.FaultOf(s_umbrella with { Document = s_umbrella.Document.PaintCandy(new(8, 3), 1) }));
}
