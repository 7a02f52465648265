using Tundrelle.Engine.Tweens;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Frame;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Events.Trophies;

/// <summary>The crown on the player's frame on the map.</summary>
internal static class MovingTrophy
{
    private const string Name = nameof(MovingTrophy);

    /// <summary>Seconds that the frame rests after its walk, in which a new crown grows.</summary>
    private const float RestSeconds = 2;

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.instance;

    private static SceneObject? Frame => EpisodeScreenManager.instance?.Get<EpisodeScreenFrameMove>()?.MovingObject.Find("Content");

    /// <summary>The player has won a crown that the frame does not wear yet.</summary>
    public static bool IsNew => Trophies.GetCurrentTrophyNO(isUpdated: true) > Trophies.GetCurrentTrophyNO(isUpdated: false);

    /// <summary>Puts on the crown that the player last saw. A new one follows after the frame's walk.</summary>
    public static void SetTrophyOnFramMove()
    {
        bool isHeld = Trophies.isTrophyRunning && Trophies.GetTrophyStatus() > 0 && NowPlaying.IsRegular;
        Wear(isHeld ? Trophies.GetCurrentTrophyNO(isUpdated: false) : 0);
    }

    /// <summary>The old crown shrinks and the new one grows, if there is one.</summary>
    public static IEnumerator<Wait> CheckAndChangeTrophy()
    {
        double end = World.Current.Time + RestSeconds;
        if (IsNew)
            yield return EpisodeScreenManager.instance!.Start(Change());
        yield return Wait.Until(() => World.Current.Time >= end);
    }

    private static IEnumerator<Wait> Change()
    {
        if (Frame?.Find(Name) is { } old)
        {
            old.ScaleTo(0, 0.15f).Ease(Ease.Linear);
            yield return Wait.Seconds(0.15f);
        }
        if (Wear(Trophies.GetCurrentTrophyNO(isUpdated: true)) is not { } crown)
            yield break;
        crown.ScaleTo(1, 0.2f).From(Vector3.Zero).Ease(Ease.OutBack);
        crown.Find("crown_unlock")!.Active = true;
        crown.PlaySound("TR_TrophyCollect");
    }

    private static SceneObject? Wear(int grade)
    {
        if (Frame is not { } frame)
            return null;
        frame.Find(Name)?.DestroyNow();
        if (grade == 0)
            return null;
        var crown = World.Current.Spawn("Prefabs/MovingTrophy", frame);
        crown.Name = Name;
        crown.SetLayerBelow(frame.Layer);
        crown.GetBelow<TrophySwitch>(alsoInactive: true)!.Show(grade);
        return crown;
    }
}
