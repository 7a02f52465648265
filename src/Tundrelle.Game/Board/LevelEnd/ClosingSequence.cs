using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Board.Match;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board.LevelEnd;

/// <summary>
/// The closing sequence of a won level: a sugar wave runs over the board, all specials fire, and each remaining move
/// becomes a special and points. From level 5 on, and in theme levels, the player may skip it and gets a precomputed
/// score.
/// </summary>
internal sealed class ClosingSequence(GamePlay board)
{
    private const float TimeScale = 1.3f;
    private const int Rings = 8;
    private const float WaveSeconds = 1.5f;

    /// <summary>Seconds until light sweeps the board, when the goals have had their turn.</summary>
    private const float GleamDelay = 1.1f;

    /// <summary>Below this level the remaining moves are paid off at once, and there is nothing to skip.</summary>
    private const int FirstLevelWithSpecials = 5;
    private const float PayingSeconds = 0.8f;

    /// <summary>From this level on one move after another becomes a special: the seconds between two, and after the last.</summary>
    private const float SpendSeconds = 0.1f;
    private const float LastSpentSeconds = 0.8f;

    /// <summary>Seconds of a move's flight to its candy until it is heard, and from then until it lands.</summary>
    private const float ApproachSeconds = 0.5f;
    private const float LandingSeconds = 0.35f;

    /// <summary>With more moves left than this, only one in this many plays its sound.</summary>
    private const int HeardMoves = 5;

    /// <summary>Points for each remaining move: the higher value applies from <see cref="ManyMoves"/> moves on.</summary>
    private const int MoveScore = 5000;
    private const int ManyMoves = 5;
    private const int ScoreOfMany = 10000;

    /// <summary>What a skip pays for a special that has not fired: a stripe earns more for each further candy of its line.</summary>
    private const int StripeWorth = 300;
    private const int LineCandyWorth = 25;
    private const int WrappedWorth = 750;

    private ILevelHud Hud => board.Hud;

    private bool IsSkipped => board.Outcome.skipedLevelCompleteProcess;

    /// <summary>Theme levels and tournaments always offer the skip, even with nothing left to turn into specials.</summary>
    private static bool AlwaysOffersSkip => !NowPlaying.IsRegular || SeasonalTheme._SpecialModeTesting;

    public IEnumerator<Wait> Run()
    {
        board.World.TimeScale = TimeScale;
        board.Session.Pause();
        LevelEvents.Current.OnClosingBegan(board);
        Hud.CheerMascot(forWin: true);
        Hud.CelebrateGoals();
        board.Effects.Gleam(GleamDelay);
        yield return Wait.Seconds(2);

        InputController.instance.DisableInput();
        Hud.CelebrateWin();
        board.PlayClip(GamePlaySounds.levelCompleteSatisfactionSound);
        yield return Wait.Seconds(1.5f);

        board.PlayClip(GamePlaySounds.congoPopUpOut);
        board.PlayClip(GamePlaySounds.waveOnLevelCompSound);
        for (int ring = 1; ring <= Rings; ring++)
        {
            board.columnWaveEffect(board._BlockList[0][0], ring, (ring - 1) * 0.07f, doSuger: true);
            board.rowWaveEffect(board._BlockList[0][0], ring, (ring - 1) * 0.07f, doSuger: true);
        }
        yield return Wait.Seconds(WaveSeconds);

        board.Effects.HoldDim(true);
        yield return board.Start(FireAll());
        InputController.instance.DisableInput();
        if (!board.Rules.IsTimed)
            yield return board.Start(SpendMoves());
        yield return board.Start(FireAll());
        Hud.EndSkip();
        if (!IsSkipped)
            yield return board.Start(Hud.ShowVictory());
        board.Effects.HoldDim(false);
        board.EndClosing();
        board.World.TimeScale = 1;
    }

    /// <summary>Points for each of this many remaining moves.</summary>
    public static int WorthOf(int moves) => moves >= ManyMoves ? ScoreOfMany : MoveScore;

    /// <summary>Fires the specials on the board, and those that their cascades make, until none is left.</summary>
    private IEnumerator<Wait> FireAll()
    {
        while (!IsSkipped)
        {
            var specials = board.Cells.Where(static cell
                => cell._BlockType.IsPlayable && cell._Candy is { } candy && candy.Kind.Has(Trait.FiresAtEnd)).ToList();
            if (board.Elements.Any && board.Pending.IsBusy)
            {
                yield return Wait.NextFrame;
                continue;
            }
            if (specials.Count == 0)
                yield break;
            foreach (var cell in specials)
                board.Work.MarkColumn(cell._ColumnID);
            board.addToMatchedBlock(specials, checkForAdjacent: false);
            yield return board.Start(board.UpdateMatchBlocks(slowly: true));
            yield return board.Start(board.CheckAllAffectedColumns(finishMove: true));
        }
    }

    private IEnumerator<Wait> SpendMoves()
    {
        var cells = board.Cells.Where(static cell => cell._BlockType.CanMatch && cell._Candy is { IsPlain: true }).ToList();
        int moves = board.Outcome.wonOnLastMove ? 0 : Math.Min(board.Counters.moveCount, cells.Count);
        board.SetMoves(moves);
        return AlwaysOffersSkip || (moves > 0 && UserProfile.CurrentLevel >= FirstLevelWithSpecials) ? MakeSpecials(moves, cells) : PayMoves(moves);
    }

    private IEnumerator<Wait> PayMoves(int moves)
    {
        int scoreBefore = board.Counters.levelScore;
        board.AddScore(moves * WorthOf(moves));
        Hud.PayMoves(moves, scoreBefore, PayingSeconds);
        yield return Wait.Seconds(PayingSeconds);
    }

    private IEnumerator<Wait> MakeSpecials(int moves, List<BlockManager> cells)
    {
        board.World.Rules.Shuffle(cells);
        int scoreBefore = board.Counters.levelScore;
        var specials = new SpecialType[moves];
        for (int i = 0; i < moves; i++)
        {
            specials[i] = (SpecialType)board.World.Rules.Range((int)SpecialType.StripeUp, (int)SpecialType.Wrapped + 1);
            board.AddScore(WorthOf(moves));
        }
        NoteSkip(specials);
        Hud.RaiseScore(scoreBefore, moves * SpendSeconds + LastSpentSeconds);
        Hud.OfferSkip();
        for (int i = 0; i < moves && !IsSkipped; i++)
        {
            Hud.SpendMove(i + 1, left: moves - i - 1);
            board.Start(Turn(cells[i], specials[i], isHeard: moves <= HeardMoves || (i + 1) % HeardMoves == 0));
            yield return Wait.Seconds(SpendSeconds);
        }
        Hud.ShowMoves(0);
        if (!IsSkipped)
            yield return Wait.Seconds(LastSpentSeconds);
    }

    /// <summary>Precomputes the score and stars that a skip records.</summary>
    private void NoteSkip(SpecialType[] specials)
    {
        int score = board.Counters.levelScore;
        foreach (var special in specials)
        {
            score += special switch
            {
                SpecialType.StripeUp => StripeWorth + LineCandyWorth * (board.TotalRowCount - 1),
                SpecialType.StripeSide => StripeWorth + LineCandyWorth * (board.TotalColumnCount - 1),
                _ => WrappedWorth,
            };
        }
        board.Outcome.levelScoreIfSkip = score;
        board.Outcome.levelStarIfSkip = Math.Max(1, StarBar.StarsFor(score, board.Rules.starTarget));
    }

    /// <summary>Turns one remaining move into a special, after its particle has flown to the candy.</summary>
    private IEnumerator<Wait> Turn(BlockManager cell, SpecialType special, bool isHeard)
    {
        board.Effects.SpendMove(cell, ApproachSeconds + LandingSeconds);
        yield return Wait.Seconds(ApproachSeconds);
        if (IsSkipped)
            yield break;
        if (isHeard)
            board.PlayClip(GamePlaySounds.remMovesSound);
        yield return Wait.Seconds(LandingSeconds);
        if (IsSkipped)
            yield break;
        yield return board.Start(board.AddPowerEffectToCandy(cell, special, generatedByMove: false, isFromRederizore: true));
    }
}
