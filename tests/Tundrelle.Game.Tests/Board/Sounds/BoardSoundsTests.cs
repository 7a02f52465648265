using Tundrelle.Engine.Sounds;

namespace Tundrelle.Game.Tests.Board;

public class BoardSoundsTests : ISoundOutput
{
    private readonly List<string> _heard = [];

    public float Volume { get; set; }

    ISoundVoice? ISoundOutput.Start(string file, float volume, bool loops)
    {
        _heard.Add(file);
        return null;
    }

    [Fact]
    public void Each_match_of_a_move_sounds_a_step_higher()
    {
        string[] names = ["MatchClip", "MatchClip+1", "MatchClip+2", "candyLandSound"];
        var world = new World(new WorldOptions
        {
            SoundOutput = this,
            Content = new GameContent { Sounds = new SoundIndex(names.Select(name => new SoundClip(name) { Files = [name] })) },
        });
        var board = BoardText.Build(world, "1 2 3\n2 3 1\n1 1 2");
        board.PlayClip(GamePlaySounds.candyLandSound, 0.1f, limit: true);
        for (int match = 0; match < 4; match++)
        {
            board.PlayClip(GamePlaySounds.MatchClip);
            board.PlayClip(GamePlaySounds.candyLandSound, 0.1f, limit: true);
            world.Run(0.2);
        }
        Assert.Equal(["MatchClip", "candyLandSound", "MatchClip+1", "MatchClip+2", "MatchClip+2"], _heard);
    }
}
