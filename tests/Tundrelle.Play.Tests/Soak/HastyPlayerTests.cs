using Tundrelle.Play.Soak.Hasty;
using Xunit;

namespace Tundrelle.Play.Tests.Soak;

public class HastyPlayerTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Rash_input_leaves_every_level_sound(ulong seed) => Assert.Null(new HastyPlayer(seed).Play());
}
