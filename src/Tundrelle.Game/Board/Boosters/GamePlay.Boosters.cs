using Tundrelle.Game.Board.Boosters;
using Tundrelle.Game.Board.Hints;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Board;

/// <summary>Gifts that arrive without a move: trophy powers, boosters, the combo and extra moves.</summary>
public sealed partial class GamePlay
{
    /// <summary>Seconds from the grant of extra moves until they are counted.</summary>
    private const float MovesFlightSeconds = 1.6f;

    private int _gifts;

    /// <summary>The trophy powers wait for enough plain candies; each end of a move tries again.</summary>
    public bool shouldCallTrophyPowers { get; internal set; }

    /// <summary>The boosters wait for enough plain candies; each end of a move tries again.</summary>
    public bool shouldCallBoostPowers { get; internal set; }

    /// <summary>A gift is waiting or on its way, so the end of a move has work even on a board without elements.</summary>
    internal bool HasGifts => _gifts > 0 || shouldCallTrophyPowers || shouldCallBoostPowers;

    public PowerCombo Combo => field ??= new(this);

    private TrophyPowers Trophy => field ??= new(this);

    private StartBoosters Boosters => field ??= new(this);

    /// <summary>Places what a lesson has held back. Whatever was placed in this level already is not placed again.</summary>
    public void callPlaceboostPower() => Start(CallPlaceSelectedBoostPowers(countsCandies: false));

    /// <summary>Adds moves when their badge has reached the counter. In a timed level they are seconds.</summary>
    public IEnumerator<Wait> AddMoves(int count)
    {
        Hud.ShowAddedMoves(count);
        yield return Wait.Seconds(MovesFlightSeconds);
        AddMovesLeft(count);
    }

    /// <summary>
    /// Raises the moves left at once, or the seconds of a timed level. The total rises too, so that the count of moves made stays true.
    /// </summary>
    public void AddMovesLeft(int count)
    {
        if (!Rules.IsTimed)
        {
            Counters.totalMoves += count;
            SetMoves(Counters.moveCount + count);
            return;
        }
        bool isRescued = Counters.timeCounter <= 0 && !Outcome.IsDecided;
        Hud.ShowMoves(Counters.timeCounter += count);
        if (isRescued)
            startTimer();
    }

    /// <summary>Places the trophy powers and then the boosters, as far as the board has room for them.</summary>
    /// <param name="countsCandies">Boosters wait while the board has only a few plain candies.</param>
    public IEnumerator<Wait> CallPlaceSelectedBoostPowers(bool countsCandies)
    {
        if (!Outcome.IsDecided && (Trophy.IsOwed || Boosters.IsOwed))
            yield return Start(GiveWhenStill(PlaceOwed(countsCandies)));
    }

    /// <summary>At the end of a move, before the player gets the board: places the gifts for which it had too few plain candies; null when none waits.</summary>
    internal IEnumerator<Wait>? PlaceWaitingGifts()
        => shouldCallTrophyPowers || shouldCallBoostPowers ? Giving(PlaceOwed(countsCandies: true)) : null;

    /// <summary>Closes the input gate, brings a gift to the still board, and starts an end of move that counts no move.</summary>
    internal IEnumerator<Wait> GiveWhenStill(IEnumerator<Wait> gift)
    {
        InputController.instance.DisableInput();
        MatchIndicator.instance?.StopHint();
        _gifts++;
        try
        {
            yield return Pending.RunWhenStill(Giving(gift));
            Start(afterMove(countMove: false, affected: true));
        }
        finally
        {
            _gifts--;
        }
    }

    /// <summary>Runs a gift. Until it ends the board takes no touch, the timer stands still, and a winning cascade costs no move.</summary>
    private IEnumerator<Wait> Giving(IEnumerator<Wait> gift)
    {
        using var hold = Work.HoldTimer();
        bool wasPowerInUse = Work.isPowerInUseFlag;
        Work.isPowerInUseFlag = true;
        InputController.instance.DisableAllowTouch();
        try
        {
            yield return Start(gift);
        }
        finally
        {
            Work.isPowerInUseFlag = wasPowerInUse;
            InputController.instance.EnableAllowTouch();
        }
    }

    private IEnumerator<Wait> PlaceOwed(bool countsCandies)
    {
        shouldCallTrophyPowers = Trophy.IsOwed;
        if (shouldCallTrophyPowers && !Outcome.IsDecided && GetNoramalBlockCounts() >= Trophy.TotalTrophyPowers())
        {
            shouldCallTrophyPowers = false;
            yield return Start(Trophy.PlaceTrophyPowers());
        }
        shouldCallBoostPowers = Boosters.IsOwed;
        if (shouldCallBoostPowers && !Outcome.IsDecided && (!countsCandies || GetNoramalBlockCounts() >= StartBoosters.FewestCandies))
        {
            shouldCallBoostPowers = false;
            yield return Start(Boosters.PlaceSelectedBoostPowers());
        }
    }
}
