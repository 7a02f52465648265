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
        var world = Hearing("MatchClip", "MatchClip+1", "MatchClip+2", "candyLandSound");
        var board = BoardText.Build(world, "1 2 3\n2 3 1\n1 1 2");
        board.PlayClip(GamePlaySounds.candyLandSound, 0.1f, limit: true);
        for (int match = 0; match < 4; match++)
        {
            board.PlayClip(GamePlaySounds.MatchClip);
            board.PlayClip(GamePlaySounds.candyLandSound, 0.1f, limit: true);
            world.Run(0.2);
        }
        Assert.Equal(["MatchClip", "candyLandSound", "MatchClip+1", "MatchClip+2", "MatchClip+1"], _heard);
    }

    [Fact]
    public void Ordered_candies_take_off_with_a_sound_of_their_own_on_the_same_scale()
    {
        var world = Hearing("MatchClip", "MatchClip+1", "goalMatchClip", "goalMatchClip+1");
        var board = Moves.Board(world, "1 2 5 1\n5 5 3 2\n3 1 2 3");
        board.Rules.orderNo.Add(4);
        board.Swap("0 2", "1 2");
        board.BeforeTheFall();
        board.PlayClip(GamePlaySounds.MatchClip);
        world.Step();
        Assert.Equal(["goalMatchClip", "MatchClip+1"], _heard);
    }

    [Theory]
    [InlineData("1| 2-", true, "goodies_stripe")]
    [InlineData("1| 2-", false, "StripeBlastClip5")]
    [InlineData("1W 2+", true, "goodies_blast")]
    [InlineData("1W 2+", false, "WrapBlastClip")]
    public void A_pair_of_specials_blasts_like_the_candy_in_its_centre(string pair, bool isGhost, string sound)
    {
        var world = Hearing("goodies_stripe", "StripeBlastClip5", "goodies_blast", "WrapBlastClip");
        var board = Moves.Board(world, $"3 4 3\n{pair} 4\n4 3 4");
        if (isGhost)
            board.At("1 0")._Candy!.Look = CandyLook.Ghost;
        board.Swap("1 0", "1 1");
        board.BeforeTheFall();
        Assert.Equal(sound, Assert.Single(_heard));
    }

    private World Hearing(params string[] sounds) => new(new WorldOptions
    {
        SoundOutput = this,
        Content = new GameContent { Sounds = new SoundIndex(sounds.Select(static name => new SoundClip(name) { Files = [name] })) },
    });
}
