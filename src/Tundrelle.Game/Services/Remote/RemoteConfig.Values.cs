using Tundrelle.Game.Profile;

namespace Tundrelle.Game.Services;

// The table of remote values: key, type, default and mirror.
public sealed partial class RemoteConfig
{
    private const string Number = @" *[0-9]{1,9} *";
    private const string TwoNumbers = $"^{Number},{Number}$";
    private const string NumberList = $"^({Number}(,{Number})*)?$";
    private const string NumberPairs = $"^{Number}-{Number}(,{Number}-{Number})*$";

    private const string RateButtonLevels = "7,27,44,65,85,101,126,152,189,205,225,249,269,281,302,323,341,361,390,409,430,465,481,519,541,568,612,636,"
        + "672,703,757,794,853,908,968,1026,1074,1136,1181,1243,1303,1354,1461,1546,1593,1606,1661,1686,1743,1786,1819,1855,1886,1931,1975,2016";

    // Events: the last unlocked level must be above these.
    [Remote] public int league_tournament_min_level { get; set; } = 30;
    [Remote] public int level_tournament_min_level { get; set; } = 30;
    [Remote] public int trophy_tournament_min_level { get; set; } = 15;
    [Remote] public int gift_tournament_min_level { get; set; } = 15;
    [Remote(Key = "season_tournament_min_level")] public int candy_tournament_min_level { get; set; } = 10;
    [Remote] public int minlevel_blast_gameon { get; set; } = 10;
    [Remote(Key = "ghost_from_top_move_count")] public int ghostFromTopMoveCount { get; set; } = 2;

    // Fewer moves for players who win without videos.
    [Remote] public int movesreduce_gameplay_enable { get; set; } = 1;
    [Remote(Format = TwoNumbers)] public string movesreduce_lvlno_start_end { get; set; } = "10,500";
    [Remote] public int movesreduce_after_nooflevels_withoutvideo { get; set; } = 4;
    [Remote] public int movesreduce_min_moves_required_in_level { get; set; } = 7;
    [Remote] public int movesreduce_level { get; set; } = 2;
    [Remote] public int movesreduce_hard_level { get; set; } = 1;
    [Remote] public int movesreduce_combopower_extramoves { get; set; } = 3;
    [Remote] public int movesreduce_gameplay_othervideo_consider { get; set; }

    // The power combo and boosters.
    [Remote] public int power_combo_per_session { get; set; } = 5;
    [Remote] public int power_combo_available { get; set; } = 1;
    [Remote] public int power_combo_cap_level { get; set; } = 6;
    [Remote] public int power_combo_move_count { get; set; } = 5;
    [Remote] public int power_combo_power_count { get; set; } = 2;
    [Remote] public int multiple_combo_inlevel { get; set; }
    [Remote] public bool boostscreen_powers_carryforward { get; set; }

    // Rewarded videos.
    [Remote] public int watchvideo_gameplay_min_coins { get; set; } = 10;
    [Remote] public int watchvideo_gameplay_min_powercount { get; set; } = 2;
    [Remote] public int watchvideo_gameplay_retry { get; set; } = 3;
    [Remote(Format = NumberPairs)] public string gameplay_watch_video_moves_condition { get; set; } = "10-5,5-2";
    [Remote] public int video_gameplay_moves_to_add { get; set; } = 3;
    [Remote] public int watch_video_lives_count { get; set; } = 2;
    [Remote] public int watch_video_free_coins { get; set; } = 1;
    [Remote] public int video_ads_expire_time { get; set; } = 60;

    // The wheel and the shop. The wheel's timer is in hours.
    [Remote] public int spin_purchase_coin { get; set; } = 10;
    [Remote] public int spin_timer { get; set; } = 48;
    [Remote] public int video_in_spin { get; set; } = 1;
    [Remote] public int gameupdate_coin { get; set; }
    [Remote] public string gameupdate_version { get; set; } = "";
    [Remote] public int inapp_fail_video_coin { get; set; } = 3;
    [Remote] public int remove_ads_coin_value { get; set; } = 25;
    [Remote] public int theme_sale_popup_cap_level { get; set; } = 10;

    // When the game asks for a review or a log-in. The lists hold level numbers.
    [Remote] public int rate_flow_enable { get; set; } = 1;
    [Remote] public int first_review_lv_no { get; set; } = 7;
    [Remote] public int second_review_lv_no { get; set; } = 30;
    [Remote] public string first_review_reward { get; set; } = "Coin_5,Rainbow_1";
    [Remote] public string second_review_reward { get; set; } = "Coin_10,PlusOne_1,hammer_1";
    [Remote] public int DoAskForRateUsOnInterval { get; set; }
    [Remote] public int second_review_session_count { get; set; } = 5;
    [Remote] public int fb_popup_freq_launch { get; set; } = 2;
    [Remote(Format = NumberList)] public string fb_popup_freq_lc { get; set; } = "10, 22, 49, 77, 115, 143, 199, 239, 277";
    [Remote(Format = NumberList)] public string rate_popup_freq_lc { get; set; } = $"18,34,54,73,94,110,139,162,{UserProfile.TotalLevels}";
    [Remote(Format = NumberList)] public string rate_btn_freq_lc { get; set; } = RateButtonLevels;

    // Banners, interstitials and the advert at the start.
    [Remote(Mirror = "bannerads_enable")] public bool bannerads_enable_inuse { get; set; } = GameMode.IsDemo;
    [Remote] public int bannerads_cap_level { get; set; } = 12;
    [Remote] public int ads_frequency_attempt { get; set; } = 3;
    [Remote(IsMirrored = false)] public int inter_ads_cap_level { get; set; } = 12;
    [Remote] public int ab_ads_inter_cap_sec { get; set; } = 180;
    [Remote] public string show_ad_on_first_session { get; set; } = "true";
    [Remote] public int lv_to_stop_ads_before_review { get; set; } = 4;
    [Remote(IsMirrored = false, Format = NumberList)] public string before_first_review_ads_lvls { get; set; } = "3,5";
    [Remote] public int openads_enable { get; set; } = GameMode.IsDemo ? 1 : 0;
    [Remote(Format = NumberList)] public string openads_frequency { get; set; } = "3,5,2";
    [Remote] public float openads_extraloading_time { get; set; } = 1.5f;

    // House adverts.
    [Remote] public int SpotAd_Download_Start_SessionCount { get; set; } = 3;
    [Remote] public int spotad_housead_type_gameplay { get; set; } = 1;
    [Remote] public string spotad_housead_type_popup { get; set; } = "0";
    [Remote] public int spotad_housead_landscapebanner_change_speed { get; set; } = 10;
    [Remote] public string spotad_swipeanimation_speed { get; set; } = "6";

    public IReadOnlyList<int> before_first_review_ads_lvls_list => Numbers(before_first_review_ads_lvls);
}
