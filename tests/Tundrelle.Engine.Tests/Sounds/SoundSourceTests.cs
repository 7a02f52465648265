using Tundrelle.Engine.Sounds;

namespace Tundrelle.Engine.Tests.Sounds;

public class SoundSourceTests : ISoundOutput
{
    private readonly List<Voice> _voices = [];
    private readonly World _world;
    private readonly SoundSource _source;

    public SoundSourceTests()
    {
        _world = new World(new WorldOptions { SoundOutput = this });
        _source = new SceneObject(_world, "bell").Add<SoundSource>();
    }

    public float Volume { get; set; } = 1;

    ISoundVoice ISoundOutput.Start(string file, float volume, bool loops)
    {
        _voices.Add(new Voice(file) { Volume = volume });
        return _voices[^1];
    }

    ISoundVoice ISoundOutput.StartLoop(string file, float volume, float from)
    {
        _voices.Add(new Voice($"{file} from {from}") { Volume = volume });
        return _voices[^1];
    }

    [Fact]
    public void A_clip_lasts_as_long_as_its_data_say()
    {
        _source.Clip = Clip("ring", 0.5f);
        _source.Play();
        _world.Run(0.5 - World.StepSeconds);
        Assert.True(_source.IsPlaying);
        _world.Step();
        Assert.False(_source.IsPlaying);
    }

    [Fact]
    public void A_delayed_clip_dies_with_its_source_and_a_looping_one_is_stopped()
    {
        _source.Clip = Clip("ring", 0.5f);
        _source.PlayDelayed(0.2f);
        Assert.True(_source.IsPlaying);
        _source.Enabled = false;
        _world.Run(1);
        Assert.Empty(_voices);

        _source.Enabled = true;
        _source.Loops = true;
        _source.Play();
        _world.Run(5);
        Assert.True(_source.IsPlaying);
        _source.Object.Active = false;
        Assert.Equal(["stop"], Assert.Single(_voices).Notes);
    }

    [Fact]
    public void A_loop_can_start_in_its_middle()
    {
        _source.Clip = Clip("theme", 30);
        _source.From = 12;
        _source.Play();
        _source.Loops = true;
        _source.Play();
        Assert.Equal(["theme", "theme from 12"], _voices.Select(v => v.File));
    }

    [Fact]
    public void Stopped_music_fades_while_the_next_piece_begins_and_can_go_on_where_it_was()
    {
        (_source.Clip, _source.Loops) = (Clip("theme", 30, isMusic: true), true);
        _source.Play();
        _world.Run(32);
        Assert.Equal(2, _source.Place, 0.01f);
        _source.From = _source.Place;
        _source.Clip = Clip("fight", 30, isMusic: true);
        _source.Play();
        _world.Run(0.2);
        Assert.Equal(0.5f, _voices[0].Volume, 0.05f);
        Assert.Equal(1, _voices[1].Volume);
        Assert.Empty(_voices[0].Notes);
        _world.Run(0.3);
        Assert.Equal("stop", Assert.Single(_voices[0].Notes));
        Assert.StartsWith("fight from 2", _voices[1].File);

        _source.Stop();
        _world.Quit();
        Assert.Equal("stop", Assert.Single(_voices[1].Notes));
    }

    [Fact]
    public void The_beat_is_that_of_the_music_that_is_heard_also_when_the_world_falls_behind()
    {
        _source.Clip = new SoundClip("theme") { Seconds = 30, IsMusic = true, BeatSeconds = 0.5f, Files = ["theme"] };
        (_source.Loops, _source.From) = (true, 28);
        _source.Play();
        _world.Run(1);
        Assert.Equal(29, _source.Place, 0.01f);
        _voices[0].Heard = 4.1;
        Assert.Equal(2.1f, _source.Place, 0.01f);
        Assert.Equal(0.4f, _source.UntilBeat, 0.01f);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 2)]
    [InlineData(5, 5)]
    public void No_take_of_a_sound_plays_twice_running(int takes, int heard)
    {
        var crunch = new SoundClip("crunch") { Seconds = 1, Files = [.. Enumerable.Range(0, takes).Select(static take => $"{take}")] };
        for (int i = 0; i < 60; i++)
        {
            _source.PlayOnce(crunch);
            _world.Run(0.1);
        }
        Assert.Equal(60, _voices.Count);
        Assert.Equal(heard, _voices.Select(static voice => voice.File).Distinct().Count());
        Assert.All(_voices.Zip(_voices.Skip(1)), pair => Assert.Equal(takes == 1, pair.First.File == pair.Second.File));
    }

    [Fact]
    public void A_long_cascade_climbs_the_scale_and_goes_on_among_its_top_three_steps()
    {
        var sounds = new SoundIndex(new SoundClip("note"), new("note+1"), new("note+2"), new("note+3"), new("note+4"));
        var note = sounds.Find("note")!;
        Assert.Equal(["note", "note+1", "note+2", "note+3", "note+4", "note+2", "note+3", "note+4", "note+2"], Enumerable.Range(0, 9).Select(step => note.Climb(step).Name));
    }

    [Fact]
    public void The_same_effect_starts_once_in_40_ms_but_others_meanwhile()
    {
        var (crunch, pop) = (Clip("crunch", 1), Clip("pop", 1));
        for (int step = 0; step < 4; step++)
        {
            _source.PlayOnce(crunch);
            _source.PlayOnce(crunch);
            _source.PlayOnce(step == 1 ? pop : null);
            _world.Step();
        }
        Assert.Equal(["crunch", "pop", "crunch"], _voices.Select(v => v.File));
    }

    [Fact]
    public void Effects_that_start_together_share_their_loudness()
    {
        for (int effect = 0; effect < 8; effect++)
        {
            _source.PlayOnce(Clip($"pop {effect}", 1));
            if (effect % 2 == 1)
                _world.Step();
        }
        Assert.Equal([1, 1, 0.71f, 0.71f, 0.58f, 0.58f, 0.5f, 0.5f], _voices.Select(static voice => MathF.Round(voice.Volume, 2)));
    }

    /// <summary>A blast of 0.65 s reaches its peak 0.1 to 0.2 s after its start, when the next ones have begun.</summary>
    [Theory]
    [InlineData(0.07, 0.7f, 0.85f)]
    [InlineData(0.1, 0.85f, 0.95f)]
    [InlineData(0.3, 1, 1)]
    public void The_blasts_of_a_sweep_are_softer_the_faster_they_follow_each_other(double gap, float softest, float loudest)
    {
        for (int blast = 0; blast < 12; blast++)
        {
            _source.PlayOnce(Clip($"blast {blast}", 0.65f));
            _world.Run(gap);
        }
        Assert.Equal(1, _voices[0].Volume);
        Assert.All(_voices.Skip(3), voice => Assert.InRange(voice.Volume, softest, loudest));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(0.6f, 0.82f)]
    public void An_effect_that_is_loudest_late_still_counts_then(float loudSeconds, float volume)
    {
        _source.PlayOnce(new SoundClip("daze") { Seconds = 0.7f, LoudSeconds = loudSeconds, Files = ["daze"] });
        _world.Run(0.5);
        _source.PlayOnce(Clip("rocket", 1));
        _source.PlayOnce(Clip("crunch", 1));
        _world.Step();
        Assert.Equal(volume, _voices[^1].Volume, 0.01f);
    }

    [Fact]
    public void Music_gives_way_to_a_result_and_all_is_silent_without_focus()
    {
        _source.Clip = Clip("theme", 30, isMusic: true);
        _source.Loops = true;
        _source.Play();
        _source.PlayOnce(Clip("fanfare", 2, isResult: true));
        _world.Run(1);
        Assert.Equal(0.63f, _voices[0].Volume, 0.01f);
        _world.Run(2);
        Assert.Equal(1, _voices[0].Volume);

        float full = Volume;
        _world.SetFocus(false);
        Assert.Equal(0, Volume);
        _world.Sounds.Volume = 0.5f;
        Assert.Equal(0, Volume);
        _world.SetFocus(true);
        Assert.Equal(full / 2, Volume);
    }

    [Fact]
    public void The_players_switches_keep_effects_from_starting_and_music_from_being_heard()
    {
        _source.Clip = Clip("theme", 30, isMusic: true);
        _source.Play();
        _world.Sounds.HasMusic = false;
        _world.Sounds.HasEffects = false;
        _source.PlayOnce(Clip("ring", 1));
        Assert.Equal(0, Assert.Single(_voices).Volume);
        _world.Sounds.HasMusic = true;
        Assert.Equal(1, _voices[0].Volume);
        Assert.Empty(_voices[0].Notes);
    }

    [Fact]
    public void The_volume_of_music_holds_for_what_plays_and_what_begins_and_leaves_effects_alone()
    {
        _source.Clip = Clip("theme", 30, isMusic: true);
        _source.Play();
        _world.Sounds.MusicVolume = 0.5f;
        _source.PlayOnce(Clip("jingle", 2, isMusic: true));
        _source.PlayOnce(Clip("ring", 1));
        _world.Step();
        Assert.Equal([0.5f, 0.5f, 1], _voices.Select(static voice => voice.Volume));
        _world.Sounds.HasMusic = false;
        _world.Sounds.MusicVolume = 0.8f;
        Assert.Equal(0, _voices[0].Volume);
    }

    private static SoundClip Clip(string name, float seconds, bool isMusic = false, bool isResult = false)
        => new(name) { Seconds = seconds, IsMusic = isMusic, IsResult = isResult, Files = [name] };

    private sealed class Voice(string file) : ISoundVoice
    {
        public string File => file;

        public List<string> Notes { get; } = [];

        public float Volume { get; set; }

        public double? Heard { get; set; }

        public void Stop() => Notes.Add("stop");
    }
}
