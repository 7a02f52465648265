using Tundrelle.Engine.Text;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Gravity.Top;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using static Tundrelle.Game.Board.Cells.Trait;

namespace Tundrelle.Game.Board.Elements.Ghost;

/// <summary>
/// Ghosts line up only with each other and count for the season tournament. No level holds them: the tournament switches them
/// on when a level starts.
/// </summary>
public sealed class GhostElement : Element
{
    private const int GhostSoundPairs = 4;
    private const float WaveDelay = 0.2f;

    private int _owed;
    private int _nextVoice = 1;

    /// <summary>The cascade step in which a ghost was last heard.</summary>
    private PassState? _heardIn;

    /// <summary>The ghosts of a match that the next popup announces.</summary>
    private int _unannounced;

    /// <summary>A ghost was counted; gives the level's new total.</summary>
    public event Action<int>? Counted;

    /// <summary>How a plain ghost looks in this level.</summary>
    public static string Picture => !ShowsGoodies ? "ghost/ghost"
        : $"{(UserProfile.IsThemeInSeason ? SeasonalTheme.PictureSet : "easter")}/theme-goodies-{SeasonalTheme.GoodiesShown}";

    /// <summary>Every theme but Halloween shows a small treat of its own in place of the ghost.</summary>
    internal static bool ShowsGoodies => UserProfile.ThemeAvailble && !SeasonalTheme.Is(SeasonalTheme.Halloween);

    /// <summary>Ghosts arrive.</summary>
    public bool isThemeAvailable { get; set; }

    /// <summary>Collected ghosts count, until the closing sequence begins.</summary>
    public bool ShowGhostTournamentParticle { get => field && !Board.Outcome.askedOnce; set; }

    public int SeasonTournamentCounter { get; private set; }

    public override IEnumerable<(CandyKind, Trait)> Traits => [(CandyKind.Ghost, AsCandy & ~TakenBySwap)];

    public override long State => 2L * SeasonTournamentCounter + _owed;

    /// <summary>Decides whether the coming move brings a ghost.</summary>
    public void setGhostToGenerate()
    {
        if (!isThemeAvailable)
            return;
        int move = Board.Counters.MovesMade + 1;
        _owed = move == 0 || Series.IsDue(FirebaseController.remoteConfig.ghostFromTopMoveCount, move) ? 1 : 0;
    }

    /// <summary>A new plain candy becomes the ghost that is due, except during a lesson, whose steps rely on the colours that arrive.</summary>
    public void Haunt(TopArrival arrival)
    {
        if (!isThemeAvailable || _owed == 0 || Board.Lesson is not null)
            return;
        _owed--;
        GenerateGhostCandy(arrival.Candy);
    }

    public void GenerateGhostCandy(Candy candy)
    {
        var ghost = new GhostPiece(this);
        Board.Dress(candy, ghost, CandyKind.Ghost, CandyLook.Ghost, Board.Session.CommonColor);
        if (ShowsGoodies && !World.IsHeadless)
            Board.Start(ghost.StartShakeAnim());
    }

    /// <summary>Releases and counts a ghost that is removed or becomes a special.</summary>
    /// <param name="isAlone">An effect or a power took it: it has a popup of its own. The ghosts of a match share one.</param>
    internal void ProcessSeasonTournamentCounter(Vector3 place, bool isAlone)
    {
        PlayVoice();
        Board.SpawnEffect("ghost_release_final", place);
        if (!ShowGhostTournamentParticle)
            return;
        SeasonTournamentCounter++;
        Counted?.Invoke(SeasonTournamentCounter);
        if (isAlone)
            SetGhostParticle(place, 1);
        else if (!World.IsHeadless && _unannounced++ == 0)
            Board.Start(AnnounceMatch(place));
    }

    /// <summary>Plays a ghost's voice, once in a cascade step. At Halloween the voices take turns.</summary>
    private void PlayVoice()
    {
        if (_heardIn == Board.Pass)
            return;
        _heardIn = Board.Pass;
        if (!SeasonalTheme.Is(SeasonalTheme.Halloween))
        {
            Board.PlayClip("easter_goodies_collection", limit: true);
            return;
        }
        int pair = _nextVoice;
        _nextVoice = pair % GhostSoundPairs + 1;
        Board.PlayClip($"Ghost_match_Sound_{pair}", limit: true);
        Board.Later(WaveDelay, () => Board.PlayClip($"Ghost_Wave_Sound_{pair}", limit: true));
    }

    private IEnumerator<Wait> AnnounceMatch(Vector3 place)
    {
        yield return Wait.NextFrame;
        SetGhostParticle(place, _unannounced);
        _unannounced = 0;
    }

    private void SetGhostParticle(Vector3 place, int count)
    {
        if (Board.SpawnEffect("ghost_candy_collection", place) is not { } popup)
            return;
        popup.FindBelow("txt-score")!.Get<Label>()!.Text = $"+{count}";
        popup.FindBelow("img-ghost")!.Get<Sprite>()!.PictureName = Picture;
    }
}
