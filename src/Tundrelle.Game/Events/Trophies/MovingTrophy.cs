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

    private static TrophyTournamentManager Trophies => TrophyTournamentManager.instance;

    private static SceneObject? Frame => EpisodeScreenManager.instance?.Get<EpisodeScreenFrameMove>()?.MovingObject.Find("Content");

    /// <summary>Puts on the crown that the player last saw. A new one follows after the frame's walk.</summary>
    public static void SetTrophyOnFramMove()
    {
        bool isHeld = Trophies.isTrophyRunning && Trophies.GetTrophyStatus() > 0 && NowPlaying.IsRegular;
        Wear(isHeld ? Trophies.GetCurrentTrophyNO(isUpdated: false) : 0);
    }

    /// <summary>The old crown shrinks and the new one grows.</summary>
    public static IEnumerator<Wait> CheckAndChangeTrophy()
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
        yield return Wait.Seconds(1);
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
