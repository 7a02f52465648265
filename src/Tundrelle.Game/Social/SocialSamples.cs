using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Avatar;
using Tundrelle.Game.Social.Demo;

namespace Tundrelle.Game.Social;

/// <summary>Gives a template that is shown alone the sample network and its friends.</summary>
internal static class SocialSamples
{
    /// <summary>For the templates of this feature; the windows that only host a part of it need --demo.</summary>
    public static void Fill(SceneObject template, string path)
    {
        if (!path.Contains("Facebook", StringComparison.Ordinal) && !path.Contains("/Social/", StringComparison.Ordinal))
            return;
        if (!SocialAccount.HasNetwork)
            LogIn();
        template.Active = true;
        template.Get<FacebookAheadFriend>()?.SetAhedadFriendData(UserProfile.CurrentLevel, isAheadAll: false);
    }

    public static void LogIn()
    {
        var (manager, network, level) = (FacebookManager.instance, new SampleNetwork(World.Current), UserProfile.CurrentLevel);
        network.OpenSession();
        manager.UseSession(network);
        (SocialAccount.MeId, SocialAccount.MeName) = (network.AccountId, SampleNetwork.PlayerName);
        foreach (var friend in SampleFriend.All)
            manager.lstPlayingFriendsData.Add(new(friend.Id, friend.Name) { sprite = UserAvatar.PictureOf(friend.Avatar), LastUnlockedLevel = level + friend.Lead });
        foreach (var (name, avatar) in new[] { ("Ada", 17), ("Milo", 12), ("Rosa", 23), ("Finn", 18), ("Noor", 10) })
            manager.lstInvitableFriendsData.Add(new($"sample-{name}", $"{name} (sample)") { sprite = UserAvatar.PictureOf(avatar) });
        manager.KeepScores(level, [.. SampleFriend.All.Where(static friend => friend.Lead > 0).Select(friend => new FriendsLevelData(friend.Id, level, friend.ScoreOn(level)))]);
    }
}
