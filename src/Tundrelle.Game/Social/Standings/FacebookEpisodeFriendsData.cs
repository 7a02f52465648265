using Tundrelle.Game.Profile;
using Tundrelle.Game.Rewards;
using Tundrelle.Game.Screens.Map.Frame;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Screens.Prizes;

namespace Tundrelle.Game.Social.Standings;

/// <summary>Puts the friends beside their last unlocked levels on the page of the map. Lives on the map's scroll.</summary>
internal sealed class FacebookEpisodeFriendsData : FriendMarkers
{
    /// <summary>From the middle of a level button to a marker's tip, and to the middle of its picture.</summary>
    private const float TipReach = 42, PictureReach = 100;

    private const float Clearance = 92;

    /// <summary>A picture further than this from the map's middle would be cut off in an upright window.</summary>
    private const float Edge = 275;

    /// <summary>Degrees from straight above; the right comes first, because a button has its symbol on the left.</summary>
    private static readonly float[] s_leans = [-50, -85, 85, -120, 120, 0];

    private EpisodeScrollManager Scroll => Get<EpisodeScrollManager>()!;

    protected override void OnEnable()
    {
        base.OnEnable();
        Scroll.PageChanged += ShowFriendsData;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Scroll.PageChanged -= ShowFriendsData;
    }

    protected override SceneObject? PlaceMarker(int level)
    {
        if (!NowPlaying.IsRegular || Scroll.ButtonOf(level) is null)
            return null;
        float lean = LeanAt(level);
        var marker = Spawn(Scroll.markers, Scroll.PlaceOf(level) + EpisodeFrameCurve.DirectionOf(lean) * TipReach, lean);

        // On the player's own level it stays in front of the ring that pulses around the button.
        if (level != UserProfile.lastUnlokedLevel)
            marker.MoveToBack();
        return marker;
    }

    /// <summary>The first lean that keeps the picture in view and clear of other buttons, the player's frame and gifts, or else the best.</summary>
    private float LeanAt(int level)
    {
        var place = Scroll.PlaceOf(level);
        var taken = Enumerable.Range(level - 2, 5).Where(other => other != level && Scroll.ButtonOf(other) is not null)
            .Select(other => Scroll.PlaceOf(other)).ToList();
        if (UserProfile.lastUnlokedLevel is var own && Scroll.ButtonOf(own) is not null)
            taken.Add(EpisodeFrameCurve.PlaceAt(Scroll, own));
        if (GiftPlaces.HasBox(level))
            taken.Add(place + GiftBox.OnLevelButton);
        return s_leans.MaxBy(lean => RoomAt(place + EpisodeFrameCurve.DirectionOf(lean) * PictureReach));

        float RoomAt(Vector2 picture) => MathF.Abs(picture.X) > Edge ? 0 : taken.Select(other => Vector2.Distance(other, picture)).Append(Clearance).Min();
    }
}
