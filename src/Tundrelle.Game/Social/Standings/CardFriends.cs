using Tundrelle.Game.Screens.Map.EpisodeList;

namespace Tundrelle.Game.Social.Standings;

/// <summary>Puts the friends on the path of a card in the list of episodes.</summary>
public sealed class CardFriends : FriendMarkers
{
    private const float Scale = 0.62f;

    private EpisodeCard Card => Get<EpisodeCard>()!;

    protected override void OnEnable()
    {
        base.OnEnable();
        Card.Filled += ShowFriendsData;
        ShowFriendsData();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Card.Filled -= ShowFriendsData;
    }

    protected override SceneObject? PlaceMarker(int level)
    {
        if (EpisodeCard.EpisodeOf(level) != Card.Episode)
            return null;
        var marker = Spawn(Card.maplevel.Parent!, Card.PlaceOf(level), lean: 0);
        marker.LocalScale = new(Scale, Scale, 1);
        Card.maplevel.MoveToFront();
        return marker;
    }
}
