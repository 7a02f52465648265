using Tundrelle.Engine.Sounds;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>
/// The level's music: three pieces take turns, later four, and each begins with a different section every time. Within a level a
/// piece gives way to the next one on a beat.
/// </summary>
public sealed partial class GamePlayUI
{
    private const string MoleBgSound = nameof(MoleBgSound);

    /// <summary>
    /// From one time to the next. It has no divisor in common with a piece's twelve sections, so all take their turn, and a level
    /// seldom lasts for more than seven.
    /// </summary>
    private const int SectionStep = 7;

    /// <summary>The levels from one boss to the next, at first.</summary>
    private const int BossLevels = 7;

    /// <summary>In seconds; by then the fading menu music is hardly heard.</summary>
    private const float MenuMusicSeconds = 1.2f;

    /// <summary>A piece plays for at least this long before that of a power, a boss or the level takes its place.</summary>
    private const float ShortestSeconds = 3;

    /// <summary>From this level on the last piece takes its turn too: by then the others have been heard.</summary>
    private const int FourPiecesLevel = 21;

    private static readonly string[] s_levelMusic =
        [GamePlaySounds.GameplayBgSound, GamePlaySounds.EveningBgSound, GamePlaySounds.SkatingBgSound, GamePlaySounds.SummerBgSound];

    /// <summary>Where the pieces of this level resume after another one.</summary>
    private readonly Dictionary<SoundClip, float> _places = [];

    /// <summary>Plays while no power is armed: the level's piece or the boss's.</summary>
    private SoundClip? _mainMusic;

    /// <summary>Counts the levels begun in this run of the program, from the number of the first.</summary>
    private sealed class Turn
    {
        public int? Number;

        /// <summary>The same for bosses.</summary>
        public int? Boss;
    }

    /// <summary>Plays when the screen opens.</summary>
    public SoundSource? gameplayBG { get => field.Live(); set; }

    private int MusicTurn => World.Shared<Turn>().Number ?? 0;

    /// <summary>A boss has arrived: unless the level has ended, its music replaces the level's. That of an armed power plays on.</summary>
    public void PlayBossMusic()
    {
        if (GamePlay.instance is not { Outcome: { gameComplete: false, gameOver: false } } board)
            return;
        _mainMusic = World.Content.Sounds.Find(MoleBgSound);
        var turn = World.Shared<Turn>();
        int boss = turn.Boss + 1 ?? UserProfile.CurrentLevel / BossLevels;
        turn.Boss = boss;
        // The halves of the piece take turns, so that two fights in a row share little.
        if (_mainMusic is { Sections.Count: > 1 and var count })
            BeginWith(_mainMusic, boss % 2 * (count / 2) + boss / 2 % (count / 2));
        if (board.Powers.Armed is null)
            ChangeMusic(_mainMusic);
    }

    /// <summary>The music of the menus fades away, and only then the level's begins: they differ in tempo and key.</summary>
    private void BeginLevelMusic()
    {
        float wait = GameUIController.instance.UIBGSound.IsPlaying ? MenuMusicSeconds : 0;
        GameUIController.instance.DisableBGSoundForUI();
        var turn = World.Shared<Turn>();
        turn.Number = turn.Number + 1 ?? UserProfile.CurrentLevel - 1;
        _places.Clear();
        int pieces = UserProfile.CurrentLevel < FourPiecesLevel ? s_levelMusic.Length - 1 : s_levelMusic.Length;
        _mainMusic = World.Content.Sounds.Find(s_levelMusic[MusicTurn % pieces]);
        BeginWith(_mainMusic, MusicTurn / pieces * SectionStep);
        Stop(nameof(Change));
        SetMusic(_mainMusic);
        Later(wait, () => gameplayBG?.Play());
    }

    private void PlayAimMusic() => ChangeMusic(World.Content.Sounds.Find(GamePlaySounds.powerBgSound));

    /// <summary>The level's music goes on where it was, unless a boss has arrived meanwhile.</summary>
    private void EndAimMusic() => ChangeMusic(_mainMusic);

    /// <summary>The sections of the win's music take turns: first their beginnings, then their second halves.</summary>
    private void PlayWinMusic()
    {
        var piece = World.Content.Sounds.Find(GamePlaySounds.levelCompleteLoop);
        BeginWith(piece, MusicTurn);
        if (piece is { Sections.Count: > 0 and var count } && MusicTurn / count % 2 == 1)
            _places[piece] += piece.Seconds / count / 2;
        ChangeMusic(piece, shortest: 0);
    }

    /// <param name="section">After the last one it goes on with the first.</param>
    private void BeginWith(SoundClip? piece, int section)
    {
        if (piece is { Sections: [_, ..] sections })
            _places[piece] = sections[section % sections.Count];
    }

    /// <param name="shortest">For how long the piece that plays now must have been heard, in seconds.</param>
    private void ChangeMusic(SoundClip? piece, float shortest = ShortestSeconds)
    {
        Stop(nameof(Change));
        if (gameplayBG is { } music && (music.Clip != piece || !music.IsPlaying))
            Start(nameof(Change), Change(music, piece, shortest));
    }

    private IEnumerator<Wait> Change(SoundSource music, SoundClip? piece, float shortest)
    {
        if (music.IsPlaying)
        {
            yield return Wait.RealSeconds(shortest - music.Played);
            yield return Wait.RealSeconds(music.UntilBeat);
            // The level has ended meanwhile.
            if (!music.IsPlaying)
                yield break;
        }
        SetMusic(piece);
        music.Play();
    }

    private void SetMusic(SoundClip? piece)
    {
        if (gameplayBG is not { } music)
            return;
        if (music is { IsPlaying: true, Clip: { } last })
            _places[last] = music.Place;
        (music.Clip, music.From) = (piece, piece is null ? 0 : _places.GetValueOrDefault(piece));
        Stop(nameof(Fade));
        music.Volume = 1;
    }
}
