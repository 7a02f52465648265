using Tundrelle.Game.Profile;
using Tundrelle.Game.Tests.Rewards;

namespace Tundrelle.Game.Tests.Profile;

public sealed class IdentityTests
{
    private readonly ProfileWorld _game = new();

    private UserProfile Profile => _game.Profile;

    [Theory]
    [InlineData("", false, 0, "You", "cccc-dddd")]
    [InlineData("Guest User", false, 0, "You", "cccc-dddd")]
    [InlineData("Ann", false, 0, "Ann", "Ann")]
    [InlineData("Ann", true, 0, "Social", "Social")]
    [InlineData("Ann", true, 1, "Ann", "Ann")]
    public void The_name_shown_is_the_chosen_one_or_that_of_the_login(string chosen, bool isLoggedIn, int overwrite, string name, string underAvatar)
    {
        UserProfile.uniqueId = "local:aaaa-bbbb-cccc-dddd";
        (SocialAccount.isUserLoggedIn, SocialAccount.MeName) = (isLoggedIn, "Social");
        _game.World.Preferences.SetInt("OverwriteUserName", overwrite);
        Profile.SetUserName(chosen);

        Assert.Equal((name, underAvatar), (Profile.GetUserName(true), Profile.GetUserNameAvatar()));
    }

    [Fact]
    public void The_placeholder_is_not_stored_as_a_name()
    {
        UserProfile.UserName = "You";
        Profile.SetUserName("You");

        Assert.Equal("", Profile.GetUserName(false));
    }

    [Theory]
    [InlineData("ab:cdef-ghijkl")]
    [InlineData("region:nogroupsatall")]
    [InlineData("no-region-in-this-id")]
    public void An_id_of_another_form_has_no_short_form(string id) => Assert.Empty(UserProfile.GetOtherUserShortUniqueId(id));

    [Fact]
    public void Avatar_and_first_day_are_chosen_once()
    {
        Assert.InRange(UserProfile.avatarId, 1, UserProfile.AvatarCount);
        _game.World.Preferences.SetInt("AvatarID", 20);
        Profile.SetPlayingDay(_game.Now.AddHours(-30));

        Assert.Equal((2, 20), (_game.Restart().Profile.GetPlayingDay(), UserProfile.avatarId));
    }

    [Fact]
    public void A_start_while_the_clock_is_behind_keeps_the_first_day()
    {
        var player = new ReturningPlayer();
        var first = player.Now;
        player.Now = DateTime.UnixEpoch;
        player.Restart();
        player.Now = first.AddHours(30);
        player.Restart();

        Assert.Equal(2, UserProfile.instance!.GetPlayingDay());
    }
}
