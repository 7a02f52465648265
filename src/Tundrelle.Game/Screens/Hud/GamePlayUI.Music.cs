using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Sounds;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The level's music: two pieces take turns, and each begins with another section than the last time.</summary>
public sealed partial class GamePlayUI
{
    private const string MoleBgSound = nameof(MoleBgSound);

    /// <summary>From one time to the next. It has no divisor in common with a piece's eight sections, so that all take their turn.</summary>
    private const int SectionStep = 5;

    /// <summary>In seconds; what is left of the fading menu music is hardly heard then.</summary>
    private const float MenuMusicSeconds = 1.2f;

    /// <summary>The piece that an armed power has interrupted, and where.</summary>
    private (SoundClip? Clip, float Place) _interrupted;

    /// <summary>Plays when the screen opens.</summary>
    public SoundSource? gameplayBG { get => field.Live(); set; }

    /// <summary>A boss has arrived: its music replaces the level's, which played until then, unless the level has ended already. That of an armed power plays on.</summary>
    public void PlayBossMusic()
    {
        if (GamePlay.instance is { Outcome: { gameComplete: false, gameOver: false }, Powers.Armed: null })
            PlayMusic(MoleBgSound);
    }

    /// <summary>The music of the menus fades away, and only then the level's begins: they differ in tempo and key.</summary>
    private void BeginLevelMusic()
    {
        float wait = GameUIController.instance.UIBGSound.IsPlaying ? MenuMusicSeconds : 0;
        GameUIController.instance.DisableBGSoundForUI();
        ChooseLevelMusic();
        Later(wait, () => gameplayBG?.Play());
    }

    private void PlayAimMusic()
    {
        if (gameplayBG is { IsPlaying: true, Clip: { Name: not GamePlaySounds.powerBgSound } clip } music)
            _interrupted = (clip, music.Place);
        PlayMusic(GamePlaySounds.powerBgSound);
    }

    /// <summary>The level's music goes on where it was, unless a boss has arrived meanwhile.</summary>
    private void EndAimMusic()
    {
        if (BossStage?.Boss is null)
            ChooseLevelMusic();
        else
            ChooseMusic(MoleBgSound);
        if (gameplayBG?.Clip == _interrupted.Clip)
            gameplayBG?.From = _interrupted.Place;
        gameplayBG?.Play();
    }

    private void ChooseLevelMusic()
    {
        int level = UserProfile.CurrentLevel;
        int land = UserProfile.instance?.GetEpisodeNumberFromLevelNumber(level, NowPlaying.SetName) ?? 1;
        int tries = level - 1 + (NowPlaying.Record?.LevelRetry ?? 0);
        ChooseMusic((tries + land) % 2 == 0 ? GamePlaySounds.EveningBgSound : GamePlaySounds.GameplayBgSound);
        if (gameplayBG?.Clip is { Sections: [_, ..] sections })
            gameplayBG.From = sections[tries / 2 * SectionStep % sections.Count];
    }

    private void ChooseMusic([NamesContent(ContentKind.Sound)] string clip)
    {
        gameplayBG?.Clip = World.Content.Sounds.Find(clip);
        gameplayBG?.From = 0;
        Stop(nameof(Fade));
        gameplayBG?.Volume = 1;
    }

    private void PlayMusic([NamesContent(ContentKind.Sound)] string clip)
    {
        ChooseMusic(clip);
        gameplayBG?.Play();
    }
}
