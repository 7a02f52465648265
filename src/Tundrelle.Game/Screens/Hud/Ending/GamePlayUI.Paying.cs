using System.Globalization;
using Tundrelle.Engine.Sounds;
using Tundrelle.Game.Board;
using Tundrelle.Game.Screens.Hud.Ending;
using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>
/// What becomes of the moves left after a win: they come out of the counter. Those of a beginner fly to the star bar and
/// turn into points.
/// </summary>
public sealed partial class GamePlayUI
{
    /// <summary>More moves than this share their sparks.</summary>
    private const int MostSparks = 12;
    private const float SparkSeconds = 0.3f;

    public void SpendMove(int number, int left)
    {
        ShowMoves(left);
        Object.GetOrAdd<SoundSource>().PlayOnce(World.Content.Sounds.Find(GamePlaySounds.movePaid)?.Climb(number - 1));
    }

    public void PayMoves(int moves, int scoreBefore, float seconds)
    {
        if (moves == 0 || World.IsHeadless)
            ShowMoves(0);
        else
            Start(Pay(moves, scoreBefore, seconds));
    }

    public void RaiseScore(int scoreBefore, float seconds)
    {
        if (World.IsHeadless)
            return;
        var counters = GamePlay.instance!.Counters;
        ShowPaid(scoreBefore);
        _scoreRun = World.Tweens.Value(Object, 0, 1, seconds - SparkSeconds, part => ShowPaid(scoreBefore + (int)((counters.levelScore - scoreBefore) * part)))
            .After(SparkSeconds).Ease(Ease.Linear);
    }

    private IEnumerator<Wait> Pay(int moves, int scoreBefore, float seconds)
    {
        RaiseScore(scoreBefore, seconds);
        var panel = Object.GetBelow<StarPanel>();
        int sparks = Math.Min(moves, MostSparks);
        float gap = (seconds - SparkSeconds) / sparks;
        for (int i = 1; i <= sparks; i++)
        {
            SpendMove(i, left: moves - moves * i / sparks);
            if (panel is not null)
                FlySpark(PlaceOfMoves, panel);
            yield return Wait.Seconds(gap);
        }
    }

    private void FlySpark(Vector3 start, StarPanel panel)
    {
        var pool = ParticleSpawner.ParticlePool;
        if (pool.Spawn("move_spark", place: start) is not { } spark)
            return;
        var target = panel.Tip;
        var bow = Vector3.Lerp(start, target, 0.5f) + new Vector3(World.Looks.Range(-0.3f, 0.3f), World.Looks.Range(0.3f, 0.9f), 0);
        spark.MoveAlong(SparkSeconds, bow, target).Ease(Ease.InSine).OnEnd(() =>
        {
            pool.Despawn(spark);
            pool.Spawn("move_spark_in", place: target);
        });
    }

    private void ShowPaid(int score) => txtScore?.Text = score.ToString("N0", CultureInfo.InvariantCulture);
}
