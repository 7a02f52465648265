using System.Globalization;
using Tundrelle.Engine.Sounds;
using Tundrelle.Game.Board;
using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Screens.Hud;

/// <summary>How the moves that a beginner has left turn into points: sparks fly from the counter to the star bar.</summary>
public sealed partial class GamePlayUI
{
    /// <summary>More moves than this share their sparks.</summary>
    private const int MostSparks = 12;
    private const float SparkSeconds = 0.3f;

    /// <summary>Where sparks leave the counter, so that its number can be read.</summary>
    private static readonly Vector3 s_besideNumber = new(0.5f, -0.25f, 0);

    public void PayMoves(int moves, int scoreBefore, float seconds)
    {
        if (moves == 0 || World.IsHeadless)
            ShowMoves(0);
        else
            Start(Pay(moves, scoreBefore, seconds));
    }

    private IEnumerator<Wait> Pay(int moves, int scoreBefore, float seconds)
    {
        int score = GamePlay.instance!.Counters.levelScore;
        ShowPaid(scoreBefore);
        _scoreRun = World.Tweens.Value(Object, 0, 1, seconds - SparkSeconds, part => ShowPaid(scoreBefore + (int)((score - scoreBefore) * part)))
            .After(SparkSeconds).Ease(Ease.Linear);
        var panel = Object.GetBelow<StarPanel>();
        var note = World.Content.Sounds.Find(GamePlaySounds.movePaid);
        int sparks = Math.Min(moves, MostSparks);
        float gap = (seconds - SparkSeconds) / sparks;
        for (int i = 1; i <= sparks; i++)
        {
            ShowMoves(moves - moves * i / sparks);
            Object.GetOrAdd<SoundSource>().PlayOnce(note?.Climb(i - 1));
            if (panel is not null)
                FlySpark(panel);
            yield return Wait.Seconds(gap);
        }
    }

    private void FlySpark(StarPanel panel)
    {
        var pool = ParticleSpawner.ParticlePool;
        var start = PlaceOfMoves + s_besideNumber;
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
