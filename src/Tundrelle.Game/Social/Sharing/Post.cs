using Tundrelle.Engine.Binding;
using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Rewards;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Social.Sharing;

/// <summary>The words and the picture of a share.</summary>
/// <param name="Picture">The name of a file in the operator's folder of share pictures.</param>
/// <param name="ReportsOfflineByMessage">Offline, its button shows the connection message in place of the connection screen.</param>
internal sealed record Post(string Title, string Message, string Picture, bool ReportsOfflineByMessage = false)
{
    private const int EpisodeBanners = 48;
    private const int CakeOrder = 33;
    private const int BigBombOrder = 26;

    /// <summary>The setting with the address of the folder that holds the picture.</summary>
    private string FolderSetting { get; init; } = "FBBanner_Path";

    public static Post About(ShareTopic topic, int number) => topic switch
    {
        ShareTopic.LevelComplete => WonLevel(UserProfile.CurrentLevel),
        ShareTopic.EpisodeUnlock => new("Episode Unlocked", $"I've just unlocked {EpisodeNames.Of(number)} in Tundrelle by Pellumbra",
            $"unlock_episode_banner_{Math.Max(number <= EpisodeBanners ? number : number % EpisodeBanners, 2)}.jpg", true),
        ShareTopic.DailyReward => new("FREE DAILY REWARD", "Received daily reward in Tundrelle by Pellumbra! Play now",
            $"daily_reward_banner_{(number is >= 1 and <= 12 ? number : 0)}.jpg"),
        ShareTopic.MegaBonus => new("FREE MEGA BONUS", "Received mega bonus free in Tundrelle by Pellumbra!! Play now",
            $"mega_bouns_banner_{MegaBonusManager.instance.CurrentMegaBonus switch { 7 => 2, 14 => 3, 28 => 4, _ => 1 }}.jpg"),
        ShareTopic.LevelGift => new(Text("txtRewardFbTitle"), Text("txtRewardFbMsgGift"), LevelBanner(1, 3, 4), true),
        ShareTopic.ThemeGift => new(Text("txtFbHlownTitle"), Text("txtFbHlownMsg"), LevelBanner(1, 3, 4), true),
        ShareTopic.ThemeBox => new(Text("txtFbHlownTitle"), Text("txtFbHlownMsg"), "unlock_episode_banner_special.jpg"),
        _ => new("Victory", "Received an awesome reward in event level at Tundrelle. Play now and get your own rewards, too!", LevelBanner(1, 3, 4), true),
    };

    /// <summary>The maker's server composes the picture of the two players.</summary>
    public static Post AheadOf(Person friend, int level) => new($"Yeah! I got ahead of {friend.FirstName}", $"Passed Level {level} and got ahead of you.",
        Uri.EscapeDataString($"ahead_single_{FacebookManager.MeId}_{friend.id}.png"))
    { FolderSetting = "FBPostImage_Path" };

    public static Post AheadOfAll(int level)
        => new("Yeah! I got ahead of all friends", $"Passed level {level} and got ahead of all friends.", LevelBanner(1, 2, 3, 4));

    /// <summary>The name under which the cloud records the shares of a topic; null if it does not.</summary>
    public static string? SharingFrom(ShareTopic topic) => topic switch
    {
        ShareTopic.LevelComplete or ShareTopic.EpisodeUnlock or ShareTopic.DailyReward or ShareTopic.MegaBonus => topic.ToString(),
        ShareTopic.ThemeBox => "HalloweenComplete",
        _ => null,
    };

    /// <summary>Without a folder in the settings the post has no picture.</summary>
    public void Share(Action<bool> then)
    {
        string folder = KeyManager.Instance.GetFieldValue_string(FolderSetting, "");
        FacebookManager.instance.ShareMessage(Title, Message, folder.Length > 0 ? folder + Picture : "", then);
    }

    private static Post WonLevel(int level) => new($"Level {level} Completed",
        NowPlaying.IsRegular
            ? $"I've just completed level {level} in Tundrelle by Pellumbra."
            : $"I've completed special Valentines Level {level} in Tundrelle by Pellumbra!",
        GamePlay.instance switch
        {
            { } board when BossElement.Of(board) is not null => "mole_banner_1.jpg",
            { } board when board.Level.Objectives.Orders.Any(static order => order.Kind is CakeOrder or BigBombOrder) => "cake_banner_1.jpg",
            _ => LevelBanner(1, 2, 3, 4),
        });

    private static string LevelBanner(params int[] numbers) => $"level_completed_banner_{World.Current.Looks.Pick(numbers)}.jpg";

    private static string Text([NamesContent(ContentKind.Text)] string id) => LocaleManager.instance.GetTextFromID(id);
}
