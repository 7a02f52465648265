using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The moves counter, and the animation that adds moves.</summary>
public sealed partial class GamePlayUI
{
    /// <summary>With this many moves or fewer left, each move plays a warning sound.</summary>
    private const int FewMoves = 5;

    /// <summary>Offset from the counter at which the badge of added moves lands.</summary>
    private static readonly Vector3 s_belowNumber = new(0, -0.2f, 0);

    /// <summary>The counter already shows as spent the move being played, which counts only at its end.</summary>
    private bool _isMoveRunning;

    public Label? txtMoves { get => field.Live(); set; }

    /// <inheritdoc cref="LevelCounters.moveCount"/>
    public int moveCount { get => Counters?.moveCount ?? 0; set => GamePlay.instance?.SetMoves(value); }

    /// <summary>The counter's caption: moves or time.</summary>
    public Label? txtLimit { get => field.Live(); set; }

    /// <summary>The glow behind the counter while few moves are left.</summary>
    public SceneObject? FewMovesSign { get => field.Live(); set; }

    private static LevelCounters? Counters => GamePlay.instance?.Counters;

    /// <summary>The counter shows seconds, and all extra moves are seconds.</summary>
    public bool IsTimed => GamePlay.instance?.Rules.IsTimed == true;

    /// <summary>The number in the counter: moves left without the one being played, or seconds in a timed level.</summary>
    public int ShownMoves
    {
        get;
        private set
        {
            bool isLess = value < field;
            field = Math.Max(0, value);
            txtMoves?.Text = field.ToString();
            bool areFew = field is > 0 and <= FewMoves && GamePlay.instance?.Outcome.gameComplete != true;
            FewMovesSign?.Active = areFew;
            if (isLess && (areFew || !IsTimed))
                txtMoves?.Bump();
        }
    }

    private void ShowLimit(GamePlay board)
    {
        txtLimit?.setTextWithID(IsTimed ? "txt_time" : "txt_moves");
        _isMoveRunning = false;
        ShowMoves(IsTimed ? board.Counters.timeCounter : board.Counters.moveCount);
    }

    /// <summary>Shows the running move as spent. Slow pairs of specials call this early; a second call in the same move does nothing.</summary>
    public void updateMovesCountText()
    {
        if (IsTimed || ShownMoves == moveCount - 1)
            return;
        ShownMoves = moveCount - 1;
        _isMoveRunning = true;
        if (ShownMoves == 0)
            HideControls();
        else if (ShownMoves == Powers.PowerPanel.HintMoves)
            PowerPanelBottom?.StartHint();
        if (moveCount <= FewMoves)
            Object.PlaySound(GamePlaySounds.MatchClipFiveRemain);
        LevelScreenEvents.Current.OnMoveSpent(ShownMoves);
    }

    /// <summary>Sets the displayed number only; the level's count of moves is unchanged.</summary>
    public void ShowMoves(int moves)
    {
        // The last move had hidden the controls, but a candy has given more moves.
        if (_isMoveRunning && ShownMoves == 0 && moves > 0 && GamePlay.instance?.Outcome.gameComplete == false)
            ShowControls();
        // More moves than before this one come from a candy. Otherwise the move has ended.
        _isMoveRunning &= moves > ShownMoves + 1;
        ShownMoves = _isMoveRunning ? moves - 1 : moves;
    }

    /// <summary>Gives the player more moves.</summary>
    public void IncreaseMoves(int MovesToAdd) => Start(MovesAddAnimation(MovesToAdd));

    /// <summary>Flies a badge with the added moves to the counter and then adds them. Board touches are blocked meanwhile.</summary>
    public IEnumerator<Wait> MovesAddAnimation(int movesCount)
    {
        if (GamePlay.instance is not { } board)
            yield break;
        InputController.instance.DisableAllowTouch();
        try
        {
            yield return board.Start(board.AddMoves(movesCount));
        }
        finally
        {
            InputController.instance.EnableAllowTouch();
        }
    }

    public void ShowAddedMoves(int moves) => Start(FlyToNumber(moves));

    private IEnumerator<Wait> FlyToNumber(int movesCount)
    {
        LevelScreenEvents.Current.OnMovesComing();
        yield return Wait.Seconds(0.5f);
        var pool = ParticleSpawner.ParticlePool;
        var centre = (GamePlayRootPanel?.Position ?? Vector3.Zero) with { Z = -7 };
        var badge = pool.Spawn("plus_nMoves", place: centre);
        badge?.Find<Label>("plus_3&5/txtMoves")?.Text = $"+{movesCount}";
        badge?.ScaleTo(1.5f, 0.5f).Only(Axes.XY).Ease(Ease.OutBack);
        var rays = pool.Spawn("plus rays", place: centre);
        Object.PlaySound(GamePlaySounds.MovesGoingUpSound);
        yield return Wait.Seconds(0.5f);

        badge?.MoveTo((PlaceOfMoves + s_belowNumber) with { Z = -2 }, 0.5f).Ease(Ease.Linear);
        badge?.ScaleTo(0.5f, 0.4f).Only(Axes.XY).After(0.4f);
        yield return Wait.Seconds(0.6f);

        ShowMovesArrival();
        pool.Despawn(badge);
        pool.Despawn(rays);
    }

    private void ShowMovesArrival()
    {
        ParticleSpawner.ParticlePool.Spawn("plus_one_collect", place: (PlaceOfMoves + s_belowNumber) with { Z = -10 });
        Object.PlaySound(GamePlaySounds.MovesAddAnimationSound);
    }
}
