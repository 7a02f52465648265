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
    public void A_card_that_answers_late_holds_the_game_up_only_once_and_then_plays_the_music()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only here the sound library can play without a card.");
        _ = TestDevice.SetEnvironment("ALSOFT_DRIVERS", "null", overwrite: 1);
        using var answer = new ManualResetEventSlim();
        var output = new SoundOutput(() =>
        {
            answer.Wait();
            return SoundCard.Open();
        });
        string file = ShippedContent.All.Sounds.Find("powerBgSound")!.Files[0];
        var watch = Stopwatch.StartNew();
        var music = output.Start(file, 0, loops: true);
        for (int i = 0; i < 10; i++)
            Assert.Null(output.Start(file, 0, loops: false));
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 10);

        answer.Set();
        output.Finish();
        output.BeginWaiting();
        Assert.True(SpinWait.SpinUntil(() => music!.Heard > 0, TimeSpan.FromSeconds(10)));
    }
}
