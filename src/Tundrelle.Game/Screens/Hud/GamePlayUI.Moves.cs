using Tundrelle.Engine.Text;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.State;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>The moves: how many are left, what the player sees of them, and how more of them come.</summary>
public sealed partial class GamePlayUI
{
    /// <summary>From so many moves on, each one is counted aloud.</summary>
    private const int FewMoves = 5;

    /// <summary>Where extra moves arrive, just below the number.</summary>
    private static readonly Vector3 s_belowNumber = new(0, -0.2f, 0);

    public Label? txtMoves { get => field.Live(); set; }

    /// <inheritdoc cref="LevelCounters.moveCount"/>
    public int moveCount { get => Counters?.moveCount ?? 0; set => GamePlay.instance?.SetMoves(value); }

    /// <inheritdoc cref="LevelCounters.totalMoves"/>
    public int totalMoves { get => Counters?.totalMoves ?? 0; set => Counters?.totalMoves = value; }

    /// <summary>The caption of the number.</summary>
    public Label? txtLimit { get => field.Live(); set; }

    /// <summary>Shows behind the number while it is low.</summary>
    public SceneObject? FewMovesSign { get => field.Live(); set; }

    private static LevelCounters? Counters => GamePlay.instance?.Counters;

    private bool IsTimed => totalMoves == -1;

    /// <summary>The moves as the player sees them: the one being played is gone already. In a timed level, the seconds.</summary>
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
        ShowMoves(IsTimed ? board.Counters.timeCounter : board.Counters.moveCount);
    }

    /// <summary>A move begins to count. Long pairs of specials say so early; it is shown and heard once.</summary>
    public void updateMovesCountText()
    {
        if (IsTimed || ShownMoves == moveCount - 1)
            return;
        ShownMoves = moveCount - 1;
        if (ShownMoves == 0)
            HideSettingPanel();
        if (moveCount <= FewMoves)
            Object.PlaySound(GamePlaySounds.MatchClipFiveRemain);
    }

    /// <summary>Shows a number that is not the level's own, as when moves are turned into specials.</summary>
    public void ShowMoves(int moves) => ShownMoves = moves;

    /// <summary>Gives the player more moves.</summary>
    public void IncreaseMoves(int MovesToAdd) => Start(MovesAddAnimation(MovesToAdd));

    /// <summary>A badge with the new moves swells over the board and flies to their number. The board waits meanwhile.</summary>
    public IEnumerator<Wait> MovesAddAnimation(int movesCount)
    {
        DataBaseManager.DisableAllowTouch();
        try
        {
            yield return Start(FlyToNumber(movesCount));
        }
        finally
        {
            DataBaseManager.EnableAllowTouch();
        }
        totalMoves += movesCount;
        moveCount += movesCount;
    }

    private IEnumerator<Wait> FlyToNumber(int movesCount)
    {
        yield return Wait.Seconds(0.5f);
        var pool = ParticleSpawner.ParticlePool;
        var badge = pool.Spawn("plus_nMoves");
        badge?.Find<Label>("plus_3&5/txtMoves")?.Text = $"+{movesCount}";
        badge?.ScaleTo(1.5f, 0.5f).Only(Axes.XY).Ease(Ease.OutBack);
        var rays = pool.Spawn("plus rays");
        Object.PlaySound(GamePlaySounds.MovesGoingUpSound);
        yield return Wait.Seconds(0.5f);

        var target = (txtMoves?.Object.Position ?? Vector3.Zero) + s_belowNumber;
        badge?.MoveTo(target with { Z = -2 }, 0.5f).Ease(Ease.Linear);
        badge?.ScaleTo(0.5f, 0.4f).Only(Axes.XY).After(0.4f);
        yield return Wait.Seconds(0.6f);

        pool.Spawn("plus_one_collect", place: target with { Z = -10 });
        Object.PlaySound(GamePlaySounds.MovesAddAnimationSound);
        pool.Despawn(badge);
        pool.Despawn(rays);
    }
}
