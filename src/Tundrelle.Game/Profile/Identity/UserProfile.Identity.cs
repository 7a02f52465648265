using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    public const int UserPasswordMinLength = 4;

    /// <summary>Avatar ids run from 1 to this.</summary>
    public const int AvatarCount = 24;

    /// <summary>The value of <see cref="UserEmailId"/> without a login.</summary>
    public const string NoEmail = "NA";

    private const string GuestName = "Guest User";
    private const string NameKey = StoredKeys.GameUserName;
    private const int ShortestUniqueId = 15;

    /// <summary>The player may choose these, but is never given one at random.</summary>
    private static readonly int[] s_reservedAvatars = [20, 24];

    private sealed partial class Shared
    {
        public string UniqueId = "";
        public string UserName = GuestName;
        public string UserEmailId = NoEmail;
        public int AvatarId;
        public DateTime FirstPlayingDay;
    }

    /// <summary>The player's unique id; empty until the cloud has issued one.</summary>
    public static string uniqueId
    {
        get => Static.UniqueId;
        set => Static.UniqueId = value;
    }

    /// <summary>The display name that was set last. Screens show <see cref="GetUserName"/>.</summary>
    public static string UserName
    {
        get => Static.UserName;
        set => Static.UserName = value;
    }

    /// <summary>The address of the player's e-mail account.</summary>
    public static string UserEmailId
    {
        get => Static.UserEmailId;
        set => Static.UserEmailId = value;
    }

    /// <summary>The social account that the device's progress belongs to. It follows a login only once the cloud has checked it.</summary>
    public static string previousFacebookId
    {
        get => World.Current.Preferences.GetString("PreviousFacebookId", SocialAccount.NoId);
        set => World.Current.Preferences.SetString("PreviousFacebookId", value);
    }

    public static int avatarId
    {
        get => Static.AvatarId;
        set => Static.AvatarId = value;
    }

    /// <summary>When the game was first played, in UTC.</summary>
    public static DateTime firstPlayingDay => Static.FirstPlayingDay;

    /// <summary>The device class that cloud records report. They know only "Phone" and "Tablet"; a desktop screen is the larger kind.</summary>
    public string DeviceInfo => "Tablet";

    private static string WordForYou => LocaleManager.instance.GetTextFromID("txtYou");

    /// <summary>Stores a display name, unless it is the placeholder "You".</summary>
    public void SetUserName(string userName)
    {
        if (userName == WordForYou)
            return;
        UserName = userName;
        World.Preferences.SetString(NameKey, userName);
    }

    /// <summary>The social network's name while logged in, unless the player has overridden it; else the chosen name.</summary>
    /// <param name="orYou">Gives the translated "You" for a missing or default name.</param>
    public string GetUserName(bool orYou) => NameOr(orYou ? static () => WordForYou : null);

    /// <summary>The name under an avatar; the short id for a missing or default name.</summary>
    public string GetUserNameAvatar() => NameOr(GetShortUniqueId);

    public string GetShortUniqueId() => GetOtherUserShortUniqueId(uniqueId);

    /// <summary>The last two groups of an id such as "region:aaaa-bbbb-cccc"; empty for any other form.</summary>
    public static string GetOtherUserShortUniqueId(string uid)
        => uid.Length >= ShortestUniqueId && uid.Split(':') is [_, var groups, ..] && groups.Split('-') is [.., var before, var last]
            ? $"{before}-{last}" : "";

    /// <summary>Stores the first playing day, given in UTC.</summary>
    public void SetPlayingDay(DateTime time)
    {
        Static.FirstPlayingDay = time;
        xdoc_userData.Change("PlayingDay", day => day.With("value", StoredTime.Write(time)));
        xdoc_userData.Save();
    }

    /// <summary>1 during the first 24 hours, 2 during the next, and so on.</summary>
    public int GetPlayingDay() => (int)Math.Ceiling((World.UtcNow - firstPlayingDay).TotalDays);

    /// <summary>
    /// Switches to the present player's picture, and to their choice between their own picture and name and those of the social
    /// network. A person who is new to this device gets a random picture.
    /// </summary>
    /// <inheritdoc cref="PersonalValues.Exchange"/>
    internal void ChangeLook(string? formerId, string id)
    {
        PersonalValues.Exchange(
            World.Preferences, formerId, id, StoredKeys.AvatarId, StoredKeys.SetAvatarByUser, StoredKeys.OverwriteUserImage, StoredKeys.OverwriteUserName);
        LoadAvatar();
    }

    private string NameOr(Func<string>? placeholder)
    {
        if (World.Preferences.GetInt(StoredKeys.OverwriteUserName) == 0 && SocialAccount.isUserLoggedIn)
            return SocialAccount.MeName;
        string name = World.Preferences.GetString(NameKey);
        return name is "" or GuestName && placeholder is not null ? placeholder() : name;
    }

    private void LoadIdentity()
    {
        var preferences = World.Preferences;
        uniqueId = preferences.GetString(StoredKeys.UserUniqueId, uniqueId);
        UserEmailId = preferences.GetString(StoredKeys.UserEmailId, UserEmailId);
        UserName = preferences.GetString(NameKey);
        LoadAvatar();

        // The document decides, not the preference: lost preferences must not restart the count of days.
        preferences.SetInt("IsPlayingDaySet", 1);
        // A day ahead of the clock is kept too, because the clock may be wrong only today.
        if (StoredTime.Read(xdoc_userData.First("PlayingDay")?["value"]) is { } day)
            Static.FirstPlayingDay = DateTime.SpecifyKind(day <= World.UtcNow ? day : World.UtcNow, DateTimeKind.Utc);
        else
            SetPlayingDay(World.UtcNow);
    }

    private void LoadAvatar()
    {
        if (World.Preferences.GetInt(StoredKeys.AvatarId) == 0)
            World.Preferences.SetInt(StoredKeys.AvatarId, World.Looks.Pick([.. Enumerable.Range(1, AvatarCount).Except(s_reservedAvatars)]));
        avatarId = World.Preferences.GetInt(StoredKeys.AvatarId);
    }
}
