using Tundrelle.Game.Board.Effects;
using Tundrelle.Game.Board.Input;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.Hints;

/// <summary>
/// Shows an idle player a move. Its search also detects boards without moves, so it runs in headless
/// worlds too.
/// </summary>
public sealed class MatchIndicator : Component
{
    private const float HintSeconds = 3;
    private const float ShownSeconds = 5;
    private const int LastBeginnerLevel = 10;

    /// <summary>With this much jelly or more left, the jelly reminder comes later.</summary>
    private const int MuchJelly = 7;
    private const float LaterSeconds = 2;

    private HintEffects _effects = null!;
    private bool _isHeard;
    private bool _rangBell = true;

    public static MatchIndicator? instance => Only<MatchIndicator>.Instance;

    /// <summary>The moves found by the last search.</summary>
    public MoveFinder Moves { get; private set; } = null!;

    private GamePlay Board => field ??= Get<GamePlay>()!;

    /// <summary>A lesson holds the back key until it ends, but in its free moves the player gets hints.</summary>
    private static bool IsPlayersTurn => PlayersTurn.IsNowDespite(Hindrance.Help) && !PlayState.isHelpOnScreen;

    private static bool IsExperienced => UserProfile.CurrentLevel > LastBeginnerLevel;

    protected override void OnCreate()
    {
        Only<MatchIndicator>.Enter(this);
        Moves = new MoveFinder(Board);
        _effects = new HintEffects(Board);
    }

    protected override void OnEnable() => PlayState.MessageClosed += StartHint;

    protected override void OnDisable() => PlayState.MessageClosed -= StartHint;

    /// <summary>Starts or restarts the idle timer of the hint.</summary>
    public void StartHint()
    {
        if (IsDestroyed || Board.Outcome.IsDecided)
            return;
        StopSearch();
        Start(nameof(HintWhenIdle), HintWhenIdle());
    }

    /// <summary>Removes the hint and stops the idle timer. The next hint plays its sound again.</summary>
    public void StopHint()
    {
        if (IsDestroyed)
            return;
        StopSearch();
        _effects.End();
        _isHeard = false;
        _rangBell = true;
    }

    private void StopSearch()
    {
        Stop(nameof(HintWhenIdle));
        Stop(nameof(FindNextMovable));
        Stop(nameof(ShowMove));
        Stop(nameof(StopPossibleMoves));
    }

    private IEnumerator<Wait> HintWhenIdle()
    {
        float delay = Board.Elements.HintDelay;
        yield return Wait.Until(static () => InputController.canInput);
        if (Board.Outcome.IsDecided)
            yield break;
        yield return Start(nameof(FindNextMovable), FindNextMovable(highlight: false));
        if (Board.Outcome.IsDecided)
            yield break;
        yield return Wait.Seconds(delay + HintSeconds);
        yield return UntilPlayersTurn();
        if (InputController.canInput && !Board.Outcome.IsDecided)
            yield return Start(nameof(FindNextMovable), FindNextMovable(highlight: true));
    }

    /// <summary>Waits while a window holds the level. A closed input gate or a lesson's card ends the hints instead: what follows starts them anew.</summary>
    private Wait UntilPlayersTurn()
        => Wait.Until(() => IsPlayersTurn || !PlayState.isGamePaused && (!InputController.canInput || PlayState.isHelpOnScreen) || Board.Outcome.IsDecided);

    /// <summary>Refreshes the moves; shows one, or shuffles a board that has none.</summary>
    private IEnumerator<Wait> FindNextMovable(bool highlight)
    {
        // Where no hint will be seen, it is enough to know that the board has a move.
        Moves.Search(oneSpecialIsEnough: IsExperienced, oneMatchIsEnough: !highlight && World.RulesOnly);
        if (!Moves.HasMove)
        {
            if (!Board.Outcome.IsDecided)
                yield return Start(Board.ShuffleBoard());
        }
        else if (highlight && IsPlayersTurn)
        {
            yield return Start(nameof(ShowMove), ShowMove());
        }
    }

    private IEnumerator<Wait> ShowMove()
    {
        _effects.End();
        var move = Choose();
        if (!_isHeard)
        {
            _isHeard = true;
            Board.PlayClip(GamePlaySounds.match3Highlight);
        }
        _effects.Begin(move);
        if (!IsExperienced && NowPlaying.IsRegular && Moves.OnlySpecials && move.CurrentBlock._Candy is { } special)
            _effects.PointAt(special);
        double end = World.Time + ShownSeconds;
        yield return Wait.Until(() => World.Time >= end || PlayState.isGamePaused);
        if (World.Time < end)
        {
            Start(nameof(StopPossibleMoves), StopPossibleMoves());
            yield break;
        }
        Greet();
        if (Board.Rules.IsOpen(Objective.SecondBoss) && !PlayState.isGamePaused && !Board.Outcome.IsDecided)
        {
            yield return Wait.Seconds(LaterSeconds);
            Board.Hud.ShowBossIdle();
        }
        if (Board.Rules.IsOpen(Objective.Jelly))
        {
            if (Board.Counters.jellyCounter >= MuchJelly)
                yield return Wait.Seconds(LaterSeconds);
            Board.Get<IdleSpecials>()?.ShowJelly();
        }
        Start(nameof(StopPossibleMoves), StopPossibleMoves());
    }

    /// <summary>Plays the girl's wave and bell clips alternately.</summary>
    private void Greet()
    {
        if (PlayState.isGamePaused || Board.Outcome.IsDecided)
            return;
        _rangBell = !_rangBell;
        Board.Hud.PlayGirl(_rangBell ? "Girl_Bell_Total" : "Girl_Hi");
    }

    /// <summary>Ends the hint and, after a pause, shows another move.</summary>
    private IEnumerator<Wait> StopPossibleMoves()
    {
        _effects.End();
        yield return Wait.Seconds(HintSeconds);
        yield return UntilPlayersTurn();
        if (InputController.canInput && !Board.Outcome.IsDecided)
            yield return Start(nameof(FindNextMovable), FindNextMovable(highlight: true));
    }

    /// <summary>Picks the most valuable kind of move; on a jelly level it prefers a line that clears jelly.</summary>
    private MatchMaker Choose()
    {
        var chance = World.Looks;
        foreach (var kind in (List<MatchMaker>[])[Moves.PowerProbability, Moves.ButterflyMatchProbalility, Moves.BombMatchProbalility,
            Moves.FourMatchProbability, Moves.StripeMatchProbability])
        {
            if (kind.Count > 0)
                return chance.Pick(kind);
        }
        var lines = Moves.NormalMatchProbability;
        var clearing = Board.Rules.IsOpen(Objective.Jelly) ? lines.Find(static move => move.SwapingBlock!._BlockType.JellyLayers > 0) : null;
        return clearing ?? chance.Pick(lines);
    }
}
