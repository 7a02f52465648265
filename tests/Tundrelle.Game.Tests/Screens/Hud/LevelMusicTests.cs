using Tundrelle.Engine.Sounds;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Tests.Screens.Hud;

public class LevelMusicTests
{
    private const int StepsPerSecond = 60;

    private static SoundSource Music => LevelScreen.Hud.gameplayBG!;

    [Fact]
    public void Three_pieces_take_turns_and_each_begins_with_another_section()
    {
        var starts = Enumerable.Range(1, 6).Select(static level =>
        {
            _ = new LevelScreen(level: level);
            return (Music.Clip!.Name, Section: Music.Clip.Sections.ToList().IndexOf(Music.From));
        }).ToList();
        string[] pieces = ["GameplayBgSound", "EveningBgSound", "SkatingBgSound"];
        Assert.Equal([.. pieces.Select(static piece => (piece, 0)), .. pieces.Select(static piece => (piece, 7))], starts);
    }

    [Fact]
    public void Ten_bosses_begin_with_the_ten_sections_of_their_piece()
    {
        _ = new LevelScreen(level: 7);
        var starts = Enumerable.Range(0, 10).Select(static _ =>
        {
            LevelScreen.Hud.PlayBossMusic();
            World.Current.Run(4);
            Assert.Equal("MoleBgSound", Music.Clip!.Name);
            float start = Music.From;
            LevelScreen.Hud.gameplayBG!.Stop();
            return Music.Clip.Sections.ToList().IndexOf(start);
        }).ToList();
        Assert.Equal([5, 1, 6, 2, 7, 3, 8, 4, 9, 0], starts);
    }

    [Fact]
    public void Eight_wins_begin_at_eight_places_and_neighbours_with_different_sections()
    {
        var starts = Enumerable.Range(1, 8).Select(static level =>
        {
            var screen = new LevelScreen(level: level, isSeen: true);
            LevelScreen.Hud.CelebrateWin();
            screen.World.Run(1);
            Assert.Equal("levelCompleteLoop", Music.Clip!.Name);
            return (Music.From, Section: Music.Clip.Sections.Count(section => section <= Music.From));
        }).ToList();
        Assert.Equal(8, starts.Distinct().Count());
        Assert.Equal([1, 2, 3, 4, 1, 2, 3, 4], starts.Select(static start => start.Section));
    }

    [Fact]
    public void However_often_a_power_is_armed_each_piece_plays_for_three_seconds_and_leaves_on_a_beat()
    {
        var screen = new LevelScreen(level: 10);
        UserProfile.instance!.AddPowers(PowerId.Hammer, 1, PowerSetOperation.PurchasedByCoin);
        screen.World.Run(2);
        var changes = new List<(string Piece, float Played, float OffBeat)>();
        for (int step = 0; step < 40 * StepsPerSecond; step++)
        {
            // Longer and shorter than three seconds, by turns.
            if (step % (StepsPerSecond * 7) is 0 or StepsPerSecond or 5 * StepsPerSecond)
                LevelScreen.Board.Powers.Press(PowerId.Hammer);
            var (clip, played, untilBeat) = (Music.Clip!, Music.Played, Music.UntilBeat);
            screen.World.Step();
            if (Music.Clip != clip)
                changes.Add((clip.Name, played, Math.Min(untilBeat, clip.BeatSeconds - untilBeat)));
        }
        Assert.Contains(changes, static change => change.Piece == "powerBgSound");
        Assert.All(changes, static change => Assert.True(change is { Played: > 2.9f, OffBeat: < 0.04f }, change.ToString()));
    }

    [Fact]
    public void From_level_21_on_a_fourth_piece_takes_its_turn()
    {
        var pieces = Enumerable.Range(17, 8).Select(static level =>
        {
            _ = new LevelScreen(level: level);
            return (level, IsNew: Music.Clip!.Name == "SummerBgSound");
        }).ToList();
        Assert.Equal([24], pieces.FindAll(static piece => piece.IsNew).ConvertAll(static piece => piece.level));
    }
}
