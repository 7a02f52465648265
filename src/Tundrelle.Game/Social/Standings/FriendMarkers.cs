using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Social.Standings;

/// <summary>Keeps one marker for each level on which friends stand, with the picture of the first of them.</summary>
public abstract class FriendMarkers : Component
{
    private readonly List<SceneObject> _markers = [];

    private static FacebookManager Manager => FacebookManager.instance;

    public void ShowFriendsData()
    {
        _markers.ForEach(static marker => marker.Live()?.DestroyNow());
        _markers.Clear();
        if (!Manager.isUserLoggedIn())
            return;
        var levels = Manager.Friends.Where(static friend => friend.LastUnlockedLevel >= 1 && friend.LastUnlockedLevel <= UserProfile.TotalLevels)
            .GroupBy(static friend => friend.LastUnlockedLevel).OrderBy(static friends => friends.Key);
        foreach (var friends in levels)
        {
            if (PlaceMarker(friends.Key) is not { } marker)
                continue;
            marker.Name = $"FBLevelFRImg_{friends.Count()}_{friends.Key}";
            marker.FindBelow("frame_back")!.Active = friends.Count() > 1;
            FacebookImageUpdator.Show(marker, friends.First().id);
            _markers.Add(marker);
        }
    }

    /// <returns>Null for a level that is not shown here.</returns>
    protected abstract SceneObject? PlaceMarker(int level);

    /// <param name="lean">Degrees by which the marker tilts about its tip; the picture stays upright.</param>
    protected SceneObject Spawn(SceneObject parent, Vector2 tip, float lean)
    {
        var marker = World.Spawn("Parts/Social/FriendMarker", parent);
        marker.SetLayerBelow(parent.Layer);
        (marker.LocalPosition, marker.LocalAngle) = (new(tip, 0), lean);
        marker.FindBelow("user_fb_Image")!.LocalAngle = -lean;
        return marker;
    }

    protected override void OnEnable()
    {
        Manager.OnFriendsLastUnlockedLevelFetched += ShowFriendsData;
        Manager.OnLogoutCompleted += ShowFriendsData;
    }

    protected override void OnDisable()
    {
        Manager.OnFriendsLastUnlockedLevelFetched -= ShowFriendsData;
        Manager.OnLogoutCompleted -= ShowFriendsData;
    }
}
