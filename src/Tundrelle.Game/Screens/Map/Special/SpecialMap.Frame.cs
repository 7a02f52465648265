using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Buttons;
using Tundrelle.Game.Screens.Map.Frame;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Map.Special;

// The walks of the player's frame. The map's entry sequence runs them.
public sealed partial class SpecialMap
{
    private const float WalkSeconds = 1.5f;
    private const float StepBackSeconds = 1;
    private const float RestSeconds = 0.5f;

    /// <summary>The level at which the frame stands; the buttons beyond it look locked.</summary>
    private int _level = 1;

    public SceneObject MovingObject { get; set; } = null!;

    /// <summary>Marks the last level as won and walks on to the chest.</summary>
    public IEnumerator<Wait> OnEventComplete()
    {
        yield return Start(StartStarAnimation());
        yield return Start(Walk(_buttons.Count + 1, WalkSeconds));
        yield return Wait.Seconds(RestSeconds);
    }

    /// <summary>Marks the frame's level as won and walks to the next, which opens on the way.</summary>
    internal IEnumerator<Wait> MoveToPath()
    {
        yield return Start(StartStarAnimation());
        var walk = Start(Walk(_level + 1, WalkSeconds));
        yield return Wait.Seconds(EpisodeScreenFrameMove.UnlockDelay);
        Fill(++_level);
        ButtonOf(_level).PlayUnlock();
        yield return walk;
        Place();
        yield return Wait.Seconds(EpisodeScreenFrameMove.UnlockDelay + EpisodeScreenFrameMove.UnlockSeconds - WalkSeconds);
    }

    /// <summary>Walks back to level 1, and locks each level that it leaves.</summary>
    internal IEnumerator<Wait> ResetLevelProgressForEvent()
    {
        yield return Wait.Seconds(StepBackSeconds);
        while (_level > 1)
        {
            var button = ButtonOf(_level);
            var walk = Start(Walk(_level - 1, StepBackSeconds));
            Fill(_level--);
            button.Object.PunchScale(new Vector3(-0.3f, -0.3f, 0), 0.4f, vibrations: 3);
            Object.PlaySound("levelRollBack");
            Burst("level_disactive", button.Object);
            yield return walk;
        }
        Fill(1);
        Place();
    }

    private IEnumerator<Wait> StartStarAnimation()
    {
        yield return Wait.Seconds(RestSeconds);
        if (!_isEvent)
        {
            yield return Start(Object.GetAbove<EpisodeStarAnim>()!.StartStarAnimation(ButtonOf(_level)));
            yield break;
        }
        var mark = CheckMarkOf(_level);
        mark.Active = true;
        mark.RestartTween("land");
        Object.PlaySound("EventCheckMarkLevelAudio");
        Burst("level_star_particle", mark);
        yield return Wait.Seconds(RestSeconds);
    }

    private IEnumerator<Wait> Walk(int target, float seconds)
    {
        EpisodeFrameCurve.ShowMarker(MovingObject, false, false);
        View.ShowLevel(target, seconds);
        return EpisodeFrameCurve.Walk(MovingObject, View, (_level, LeanAt(_level)), (target, LeanAt(target)), seconds);
    }

    private void Place()
    {
        View.WalkedLevel = _level;
        EpisodeFrameCurve.Pose(MovingObject, View.PlaceOf(_level), LeanAt(_level));
        EpisodeFrameCurve.ShowMarker(MovingObject, ButtonOf(_level).State == LevelState.Current, NowPlaying.IsHard(_level));
    }

    private float LeanAt(int level) => EpisodeFrameCurve.LeanAt(
        View.PlaceOf(level), [.. Enumerable.Range(1, _buttons.Count).Where(other => other != level).Select(other => View.PlaceOf(other))]);

    private void Burst(string effect, SceneObject place)
    {
        if (!World.IsHeadless)
            ParticleSpawner.ParticlePool.Spawn(effect, place: place.Position);
    }
}
