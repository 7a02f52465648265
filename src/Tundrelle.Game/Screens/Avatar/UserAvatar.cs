using Tundrelle.Engine.Pictures;
using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Screens.Avatar;

public sealed record AvatarImages(int avatarId, Picture avatarImage);

/// <summary>The pictures that a player may choose from: "avatars/avatar_1" and so on.</summary>
public static class UserAvatar
{
    /// <summary>In the order of the avatar popup.</summary>
    public static IEnumerable<AvatarImages> lst_avatarImages
        => Enumerable.Range(1, UserProfile.AvatarCount).Select(static id => new AvatarImages(id, PictureOf(id)));

    /// <summary>An id that this version does not know, such as one from the cloud, gives the first picture.</summary>
    public static Picture PictureOf(int avatarId)
        => World.Current.Content.Pictures.Find($"avatars/avatar_{(avatarId is >= 1 and <= UserProfile.AvatarCount ? avatarId : 1)}")!;
}
