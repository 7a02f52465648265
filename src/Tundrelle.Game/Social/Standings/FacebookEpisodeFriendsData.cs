using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Scroll;

namespace Tundrelle.Game.Social.Standings;

/// <summary>Puts the friends beside their last unlocked levels on the page of the map. Lives on the map's scroll.</summary>
internal sealed class FacebookEpisodeFriendsData : FriendMarkers
{
    /// <summary>From the middle of a level button to a marker's tip, on the side away from the player's frame.</summary>
    private static readonly Vector2 s_offset = new(44, 12);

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
        if (UserProfile.CurrentRunningSpecialTheme.Length > 0 || Scroll.ButtonOf(level) is null)
            return null;
        var place = Scroll.PlaceOf(level);
        float side = place.X > 0 ? 1 : -1;
        var marker = Spawn(Scroll.markers, place + s_offset * new Vector2(side, 1), lean: -side * 38);
        marker.MoveToBack();
        return marker;
    }
}
