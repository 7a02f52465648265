using Tundrelle.Desktop.Sound;
using Tundrelle.Desktop.Tests.Drawing;
using Tundrelle.Game;

namespace Tundrelle.Desktop.Tests.Sound;

public sealed class SoundOutputTests
{
    [Fact]
    public void The_music_outlasts_many_sounds_and_a_change_of_card()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only here the sound library can play without a card.");
        _ = TestDevice.SetEnvironment("ALSOFT_DRIVERS", "null", overwrite: 1);
        var output = new SoundOutput();
        Voice[] loops = [.. Enumerable.Range(0, 8).Select(_ => Start("powerBgSound", loops: true)).OfType<Voice>()];
        Assert.Equal(8, loops.Length);
        Assert.Null(Start("Appear", loops: false));
        Assert.True(SoundCard.Reopen());
        Assert.All(loops, static loop => Assert.False(loop.ReleaseIfOver()));
        Array.ForEach(loops, static loop => loop.Stop());

        Voice? Start(string clip, bool loops) => (Voice?)output.Start(ShippedContent.All.Sounds.Find(clip)!.Files[0], 0, loops);
    }
}
