using Tundrelle.Desktop.Window;

namespace Tundrelle.Desktop.Tests.Window;

public sealed class DisplayTests
{
    [Theory]
    [InlineData("x11", null, false, true)]
    [InlineData(null, "x11", true, false)]
    [InlineData("offscreen", null, false, false)]
    [InlineData("offscreen", "offscreen", false, true)]
    [InlineData("offscreen", null, true, true)]
    public void A_player_never_gets_an_invisible_window_by_accident(string? driver, string? wanted, bool isUnattended, bool suffices)
        => Assert.Equal(suffices, Display.Suffices(driver, wanted, isUnattended));
}
