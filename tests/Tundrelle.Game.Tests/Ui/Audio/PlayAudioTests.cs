using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Sounds;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Tests.Ui.Audio;

public class PlayAudioTests : ISoundOutput
{
    private readonly List<string> _heard = [];
    private readonly World _world;
    private readonly SceneObject _thing;

    public PlayAudioTests()
    {
        _world = new World(new WorldOptions
        {
            SoundOutput = this,
            Content = new GameContent { Sounds = new SoundIndex([new SoundClip("drip") { Files = ["drip"], Seconds = 0.5f }]) },
        });
        _thing = new SceneObject(_world, "thing") { Active = false };
    }

    public float Volume { get; set; }

    ISoundVoice? ISoundOutput.Start(string file, float volume, bool loops)
    {
        _heard.Add(file);
        return null;
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 3)]
    public void Something_is_heard_each_time_it_is_shown_and_as_long_as_it_repeats_itself(float interval, int times)
    {
        var sound = _thing.Add<s_playAudio>();
        sound.audioClip = _world.Content.Sounds.Find("drip");
        (sound.AudioDelay, sound.startDelay) = (interval, 1);
        for (int showing = 1; showing <= 2; showing++)
        {
            _thing.Active = true;
            _world.Run(6);
            _thing.Active = false;
            _world.Run(6);
            Assert.Equal(showing * times, _heard.Count);
        }
    }

    [Fact]
    public void A_clip_calls_for_a_sound()
    {
        var voice = _thing.Add<playAudios>();
        _thing.Active = true;
        BoundCall.Parse("PlayAudioClip(drip)").Run(voice);
        voice.doPlaySounds = false;
        BoundCall.Parse("PlayAudioClip(drip)").Run(voice);
        _world.Step();
        Assert.Equal(["drip"], _heard);
    }
}
