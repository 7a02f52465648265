using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Results;
using Tundrelle.Game.Services;
using Tundrelle.Game.Social.Connect;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Social;

/// <summary>On the result of a won level: when the stars have landed, it offers to connect or tells of a friend who was passed.</summary>
public sealed class FriendPrompts : Component
{
    private const float PromptDelay = 3.5f;
    private const float PromptPause = 1;
    private const int OffersCountedFrom = 199;
    private const string BragLevelKey = "BragLevel";
    private const string IsAheadOfAllKey = "NumberOfBrag";

    private static FacebookManager Manager => FacebookManager.instance;

    /// <summary>Opens the ahead-of-friends popup if the player has just passed a friend; at most once for each level.</summary>
    public static void BragFriend(int level)
    {
        var stored = World.Current.Preferences;
        if (!Manager.isUserLoggedIn() || stored.GetInt(BragLevelKey) >= level || level == UserProfile.TotalLevels || level < UserProfile.lastUnlokedLevel - 1)
            return;
        bool isAheadOfAll = Manager.Friends.Any() && Manager.Friends.All(friend => friend.LastUnlockedLevel < level);
        bool hasPassed = Manager.Friends.Any(friend => friend.LastUnlockedLevel == level);
        if (hasPassed || isAheadOfAll && stored.GetInt(IsAheadOfAllKey) == 0)
            stored.SetInt(BragLevelKey, level);
        stored.SetInt(IsAheadOfAllKey, isAheadOfAll ? 1 : 0);
        if (hasPassed)
            Prompt("Facebook-AheadOfFriends").Get<FacebookAheadFriend>()!.SetAhedadFriendData(level, isAheadAll: false);
    }

    /// <summary>The result has noted the win by now.</summary>
    protected override void OnFirstFrame()
    {
        if (!Constants.isFacebookAvaiable || LevelLauncher.IsAlone || !NowPlaying.IsRegular)
            return;
        int level = UserProfile.CurrentLevel;
        bool isOfferLevel = PromptPacing.IsDue(level, FirebaseController.remoteConfig.fb_popup_freq_lc, OffersCountedFrom);
        if (isOfferLevel && FacebookLogin.IsWorthOffering)
            InputController.instance.DisableInputForDelay(PromptDelay + PromptPause);
        Later(PromptDelay, () => BragOrOfferLogin(level, isOfferLevel));
    }

    private static SceneObject Prompt([NamesContent(ContentKind.Template, StackManager.Folder)] string window)
    {
        InputController.instance.DisableInputForDelay(PromptPause);
        return StackManager.instance.SpawnUIScreen(window)!;
    }

    private void BragOrOfferLogin(int level, bool isOfferLevel)
    {
        if (StackManager.instance.PeekScreen() != Object)
            return;
        if (!isOfferLevel)
            BragFriend(level);
        else if (FacebookLogin.IsWorthOffering)
            Prompt(nameof(FacebookLogin_LevelCompleted));
    }
}
