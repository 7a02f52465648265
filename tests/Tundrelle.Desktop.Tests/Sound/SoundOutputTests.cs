using System.Diagnostics;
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
        var output = new SoundOutput(SoundCard.Open);
        Voice[] loops = [.. Enumerable.Range(0, 8).Select(_ => Start("powerBgSound", loops: true)).OfType<Voice>()];
        Assert.Equal(8, loops.Length);
        Assert.Null(Start("Appear", loops: false));
        Assert.True(SoundCard.Reopen());
        Assert.All(loops, static loop => Assert.False(loop.ReleaseIfOver()));
        Array.ForEach(loops, static loop => loop.Stop());

        Voice? Start(string clip, bool loops) => (Voice?)output.Start(ShippedContent.All.Sounds.Find(clip)!.Files[0], 0, loops);
    }

    [Fact]
    public void A_card_that_never_answers_holds_the_game_up_only_once_for_a_moment()
    {
        var output = new SoundOutput(static () =>
        {
            Thread.Sleep(TimeSpan.FromSeconds(30));
            return null;
        });
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < 10; i++)
            Assert.Null(output.Start("music.opus", 1, loops: true));
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 10);
    }
}
