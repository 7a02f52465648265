using System.Globalization;
using Tundrelle.Game.Services;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Profile;

/// <summary>Values and switches that the whole game shares. The settings file overrides some; see docs/settings.md.</summary>
public static class Constants
{
    /// <summary>After how many failures a level is loaded from its special file, by ranges of levels.</summary>
    public const string defaultSplLevelRetries = "1-200=1;201-600=2;601-1200=3;1201-2000=4;2001-2800=5;2801-3600=6;3601-5000=7";

    /// <summary>The user id that is sent while none is known.</summary>
    public const string DefaultServerUserId = "1111";

    /// <summary>The content version of the shipped level files.</summary>
    public const int LastXMLVersion = 12;

    /// <summary>For <see cref="introLevelNo"/>: no level has this number, so none ends with the intro.</summary>
    public const int NoIntroLevel = 50_000;

    public const int TournamentRuntimeInHours = 96;

    /// <summary>A level tournament repeats only when more than this many seconds are left.</summary>
    public const int LT_MinSeconds = 900;

    /// <summary>Seconds between a button tap and its action.</summary>
    public const float delayRequiredToInvokeMethod = GameUIController.OnButtonClickMethodInvokeDelay;

    private sealed class Shared
    {
        public int LT_RepeatModeStartSeconds = KeyManager.Instance.GetFieldValue_int("LT_RepeatModeStartSeconds", 9000);
        public int LT_EndSecondsBeforeEndTime = KeyManager.Instance.GetFieldValue_int("LT_EndSecondsbeforEndTime", 7200);
        public bool AWSSync = KeyManager.Instance.GetFieldValue_bool("AWSSync", true);
        public bool ShowHelp = KeyManager.Instance.GetFieldValue_bool("showHelp", true);
        public bool FirebaseEnable = KeyManager.Instance.GetFieldValue_bool("FirebaseEnable", true);
        public bool IsAdMobAdsEnable = KeyManager.Instance.GetFieldValue_bool("isAdMobAvailable", true);
        public string BundleVersionCode = KeyManager.Instance.GetFieldValue_string("VersionCode", "77");
        public bool AccuracyTesting;
        public int IntroLevelNo = KeyManager.Instance.GetFieldValue_int("introLevelNo", 100000);
    }

    /// <summary>Whether the cloud is used. Off in creator mode.</summary>
    public static bool AWSSync { get => State.AWSSync; set => State.AWSSync = value; }

    /// <summary>Whether lessons are shown.</summary>
    public static bool showHelp { get => State.ShowHelp; set => State.ShowHelp = value; }

    /// <summary>Off in creator mode. No feature depends on it at present.</summary>
    public static bool FirebaseEnable { get => State.FirebaseEnable; set => State.FirebaseEnable = value; }

    /// <summary>Whether adverts are offered.</summary>
    public static bool isAdMobAdsEnable { get => State.IsAdMobAdsEnable; set => State.IsAdMobAdsEnable = value; }

    /// <summary>The number of the intro level; the map sets it to <see cref="NoIntroLevel"/> once level 1 is won.</summary>
    public static int introLevelNo { get => State.IntroLevelNo; set => State.IntroLevelNo = value; }

    [Dormant("the settings' value is reported nowhere")]
    public static string BundleVersionCode => State.BundleVersionCode;

    /// <summary>A level tournament is set up again only while more seconds are left than this and the next value together.</summary>
    public static int LT_RepeatModeStartSeconds => State.LT_RepeatModeStartSeconds;

    public static int LT_EndSecondsbeforEndTime => State.LT_EndSecondsBeforeEndTime;

    [Dormant("no outside tournament service is connected")]
    public static int GameOnBlastTournament_MinLevel => FirebaseController.remoteConfig.minlevel_blast_gameon;

    public static bool LevelTournamentWithRepeatMode => true;

    /// <summary>Whether friends are offered: there is a social network, and the operator has not switched it off.</summary>
    public static bool isFacebookAvaiable => SocialAccount.HasNetwork && World.Current.Preferences.GetInt("IsEnableFaceBook", 1) != 0;

    [Dormant("isFacebookAvaiable decides for invitations too")]
    public static bool isFacebookInviteAvaiable => true;

    /// <summary>Shows the testers' panels and toasts. Off in the game; a build for testers turns it on here.</summary>
    public static bool AccurcyTesting { get => State.AccuracyTesting; set => State.AccuracyTesting = value; }

    /// <summary>Whether the ACC_ user properties are reported to analytics.</summary>
    public static bool AccurcyDataPass => true;

    public static Wait halfSecDelay => Wait.Seconds(0.5f);
    [Dormant("routines wait with Wait.Seconds")]
    public static Wait oneSecDelay => Wait.Seconds(1);
    [Dormant("routines wait with Wait.Seconds")]
    public static Wait oneAndHalfSecDelay => Wait.Seconds(1.5f);
    [Dormant("routines wait with Wait.Seconds")]
    public static Wait twoSecDelay => Wait.Seconds(2);
    [Dormant("routines wait with Wait.Seconds")]
    public static Wait threeSecDelay => Wait.Seconds(3);
    [Dormant("routines wait with Wait.Seconds")]
    public static Wait fiveSecDelay => Wait.Seconds(5);
    [Dormant("routines wait with Wait.Seconds")]
    public static Wait sixSecDelay => Wait.Seconds(6);
    [Dormant("routines wait with Wait.Seconds")]
    public static Wait sevenSecDelay => Wait.Seconds(7);
    [Dormant("routines wait with Wait.Seconds")]
    public static Wait eightSecDelay => Wait.Seconds(8);

    private static Shared State => World.Current.Shared<Shared>();

    /// <summary>Reads a number with a decimal point, whatever the device's language.</summary>
    /// <exception cref="FormatException" />
    [Dormant("each file format has its own reader of numbers")]
    public static float FloatParseHandle(string str) => float.Parse(str, CultureInfo.InvariantCulture);
}
