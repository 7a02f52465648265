using Tundrelle.Game.Replays;
using Tundrelle.Play.Games;
using Xunit;

namespace Tundrelle.Play.Tests.Games;

/// <summary>
/// Whoever changes a rule on purpose plays the games anew:
/// <c>dotnet run --project tools/Tundrelle.Play record tests/Tundrelle.Play.Tests/Games/Recorded/*.game</c>
/// </summary>
public class RecordedGameTests
{
    private static readonly string s_folder = Path.Combine(AppContext.BaseDirectory, "Games", "Recorded");

    public static MatrixTheoryData<string, bool> Games
        => new(Directory.GetFiles(s_folder, "*.game").Select(static file => Path.GetFileName(file)).Order(), [false, true]);

    [Theory]
    [MemberData(nameof(Games))]
    public void A_recorded_game_is_still_the_same(string game, bool isSeen)
    {
        string file = Path.Combine(s_folder, game);
        var recording = Recording.Read(file);
        Assert.Null(Recorder.Replay(recording, LevelChoice.Of(recording, file), isSeen));
    }

    [Theory]
    [InlineData("7,1-6,1", null)]
    [InlineData("7,1-6,1 1234", "move 1, 7,1-6,1: the board differs")]
    [InlineData("7,1-6,1\n\n40,1-41,1", "move 2, 40,1-41,1: there is no such cell")]
    public void Moves_written_by_hand_are_checked_as_far_as_they_can_be(string moves, string? difference)
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, $"{Path.Combine(s_folder, "layers.xml")}\n7\n{moves}\n");
        var recording = Recording.Read(file);
        File.Delete(file);

        Assert.Equal(difference, Recorder.Replay(recording, LevelChoice.Of(recording, file)));
    }

    [Fact]
    public void Eight_games_at_once_are_the_same_game()
    {
        var level = LevelChoice.OfFile(Path.Combine(s_folder, "specials.xml"));
        var games = new Recording[8];
        var threads = games.Select((_, i) => new Thread(() => games[i] = Recorder.Record(level, "specials.xml", seed: 7))).ToList();
        threads.ForEach(static thread => thread.Start());
        threads.ForEach(static thread => thread.Join());

        Assert.NotEmpty(games[0].Moves);
        Assert.All(games, game => Assert.Equal(games[0].Moves, game.Moves));
    }
}
