using Tundrelle.Engine.Storage;
using Tundrelle.Game.Cloud.Downloads;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Lives;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.EpisodeList;
using Tundrelle.Game.Screens.Map.Episodes;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Map;

public sealed class EpisodeEndTests
{
    private const string Box = "coinCollectAnimation";
    private const string Unlock = "EpisodeUnlockPopup";
    private const string Map = EpisodeScreenManager.ScreenName;

    private static EpisodeScrollManager Scroll => EpisodeScreen.instance!.scroll;

    private static int Hammers => UserProfile.instance!.GetPowerCount(PowerId.Hammer);

    [Fact]
    public void The_box_pays_then_the_unlock_popup_opens_then_the_frame_walks()
    {
        var game = AtBox();
        int before = Hammers;
        game.PressBack();
        game.WaitForInput(Box);
        Assert.Equal((before, 20f), (Hammers, Scroll.WalkedLevel));

        game.Press("btn-claim");
        game.WaitForInput(Unlock);
        Assert.Equal((before + 2, 20f, 0f), (Hammers, Scroll.WalkedLevel, GameUIController.instance.UIBGSound.Volume));
        Assert.False(LifeController.instance.HasInfiniteLives);
        Assert.Equal("Frosting Rainbow", MapLoop.TextOf("txt-episode"));

        game.Press("btn-close");
        game.WaitFor("BoostScreen");
        Assert.Equal((21f, 1f, 2), (Scroll.WalkedLevel, GameUIController.instance.UIBGSound.Volume, game.World.Preferences.GetInt("unlockedEpisode")));
        Assert.Equal(0, game.World.Log.ErrorCount);
    }

    [Fact]
    public void The_music_falls_under_the_fanfare_of_a_new_land_and_rises_after_it()
    {
        var game = MapLoop.OnMap(21);
        game.World.Run(3);
        var music = GameUIController.instance.UIBGSound;
        var volumes = new List<float> { music.Volume };
        EpisodeUnlock.Open(2);
        Assert.False(game.World.RunUntil(() =>
        {
            volumes.Add(music.Volume);
            return false;
        }, 10));
        Assert.Equal((Unlock, 1f, 0f, 1f), (LevelScreen.Top, volumes[0], volumes.Min(), volumes[^1]));
        Assert.InRange(volumes.Zip(volumes.Skip(1), static (a, b) => Math.Abs(a - b)).Max(), 0, 0.1f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_box_is_paid_once_whether_the_game_is_killed_before_or_after_the_claim(bool isClaimed)
    {
        var store = new MemoryStore();
        var killed = AtBox(store);
        int before = Hammers;
        if (isClaimed)
        {
            killed.Press("btn-claim");
            killed.World.RunUntil(() => Hammers != before, 2);
        }

        var game = MapLoop.OnMap(21, store);
        PressChest(game, 1);
        Assert.Equal(isClaimed ? Map : Box, LevelScreen.Top);
        if (!isClaimed)
        {
            game.WaitForInput(Box);
            game.Press("btn-claim");
        }
        game.World.Run(2);
        Assert.Equal((Map, before + 2, ChestState.Claimed), (LevelScreen.Top, Hammers, EpisodeChest.StateOf(1)));
    }

    [Fact]
    public void Offline_nothing_is_paid_and_the_box_waits_in_its_chest_without_opening_again_by_itself()
    {
        var game = AtBox();
        int before = Hammers;
        ClaimOffline(game);
        game.Press("btn-close");
        game.WaitForInput("BoostScreen");
        Assert.Equal((before, ChestState.Claimable), (Hammers, EpisodeChest.StateOf(1)));

        game.PressBack();
        EpisodeScreenManager.instance!.RestartEntry();
        game.World.Run(6);
        Assert.Equal((Map, 2), (LevelScreen.Top, EpisodeUnlock.LastPresented(game.World)));
    }

    [Fact]
    public void A_claim_that_succeeds_after_one_without_a_network_leads_to_the_next_episode_too()
    {
        var game = AtBox();
        int before = Hammers;
        ClaimOffline(game);

        UserProfile.IsCloudReachable = static () => true;
        game.Press("btn-claim");
        game.WaitForInput(Unlock);
        Assert.Equal((before + 2, ChestState.Claimed), (Hammers, EpisodeChest.StateOf(1)));
    }

    [Theory]
    [InlineData(int.MinValue)]
    [InlineData(int.MaxValue)]
    public void A_damaged_number_of_the_last_land_still_has_a_land(int stored)
    {
        var world = MapLoop.OnMap(5).World;
        world.Preferences.SetInt(StoredKeys.UnlockedEpisode, stored);
        Assert.NotNull(LandLooks.Of(world).LandOf(EpisodeUnlock.LastPresented(world), LandAtlas.Of(world)));
    }

    [Fact]
    public void The_win_of_the_last_level_opens_its_box_and_unlocks_nothing()
    {
        var game = MapLoop.OnMap(5020);
        EpisodeEnd.AddTo(game.World);
        game.Play(UserProfile.TotalLevels);
        LevelScreen.Win();
        game.WaitForInput("LevelComplete");
        game.Press("btn-close");
        game.WaitFor(Box);
        game.World.Run(4);
        game.Press("btn-claim");
        game.World.Run(3);
        Assert.Equal((Map, ChestState.Claimed), (LevelScreen.Top, EpisodeChest.StateOf(UserProfile.instance!.InGameEpisodes)));
    }

    [Fact]
    public void Each_chest_knows_its_own_episode()
    {
        var game = MapLoop.OnMap(65);
        PressChest(game, 4);
        Assert.Equal(("TreasureBox_Locked", "Win level 80 to open it!"), (LevelScreen.Top, MapLoop.TextOf("txt-message")));
        Assert.True(MapLoop.Shows("BombStripe"));
        game.Press("btn-close");
        game.WaitForInput(Map);

        PressChest(game, 3);
        game.WaitForInput(Box);
        game.Press("btn-claim");
        game.WaitForInput(Map);
        Assert.True(LifeController.instance.HasInfiniteLives);
        Assert.Equal([ChestState.Claimable, ChestState.Claimed], [EpisodeChest.StateOf(2), EpisodeChest.StateOf(3)]);
    }

    [Theory]
    [InlineData("20;7;7", "2;1;4", "InfiniteLife 2, Rainbow 1")]
    [InlineData("3;5;11;12;0;2", "1;1;3;1;1;-1", "CookieKid 3")]
    [InlineData("", "", "")]
    public void A_downloaded_box_drops_repeated_and_unknown_ids(string ids, string counts, string expected)
        => Assert.Equal(expected, string.Join(", ", EpisodeRewards.Of(new EpisodeCompleteRewards(ids, counts)).Select(static reward => $"{reward.Id} {reward.Value}")));

    [Fact]
    public void The_list_opens_at_the_player_and_a_card_moves_the_map()
    {
        var game = MapLoop.OnMap(230);
        var profile = UserProfile.instance!;
        foreach (var (level, stars) in new[] { (220, 1), (221, 3), (222, 2) })
            profile.UpdateLevelData(profile.GetLevelData(level, "")! with { LevelStar = stars, LevelScore = 100 }, doSaveXML: true, "");
        game.Press("btn-map-list");
        game.WaitForInput("MapProgress");
        var list = StackManager.instance.PeekScreen()!;
        Assert.InRange(list.GetAllBelow<EpisodeCard>().Count(), 2, 8);
        Assert.Equal(["map-12"], list.GetAllBelow<EpisodeCard>().Where(static card => card.maplevel.IsActiveInScene).Select(static card => card.Object.Name));
        var own = list.FindBelow("map-12")!.Get<EpisodeCard>()!;
        Assert.Equal(("5/60", "221"), (own.stars.Text, own.firstLevel.Text));

        game.Click(list.FindBelow("map-13")!.Find("map")!);
        game.World.Run(3);
        Assert.Equal((Map, 13), (LevelScreen.Top, Scroll.EpisodeInView));
    }

    [Fact]
    public void Paging_beyond_the_last_episode_opens_coming_soon()
    {
        var game = MapLoop.OnMap();
        int last = UserProfile.instance!.InGameEpisodes;
        Scroll.ShowLevel(UserProfile.TotalLevels);
        game.Press("btn-next-episode");
        game.WaitForInput("ComingSoon");
        Assert.Equal("Coming soon", EpisodeScreen.instance!.title.Text);
        game.Press("btn-positive");
        game.WaitForInput(Map);
        Assert.Equal(EpisodeNames.Of(last), EpisodeScreen.instance.title.Text);
    }

    /// <summary>The map after the first win of level 20, with the box open.</summary>
    private static LevelScreen AtBox(IStore? store = null)
    {
        var game = MapLoop.OnMap(21, store);
        game.World.Preferences.Delete(StoredKeys.UnlockedEpisode);
        var data = EpisodeScreenManager.EpisodeData;
        data._unlockLevel = data._unlockEpisode = data._callBoostScreen = true;
        EpisodeScreenManager.instance!.RestartEntry();
        game.WaitForInput(Box);
        return game;
    }

    /// <summary>Nothing is paid, and the box is open again.</summary>
    private static void ClaimOffline(LevelScreen game)
    {
        UserProfile.IsCloudReachable = static () => false;
        game.Press("btn-claim");
        game.WaitForInput("CommonPopup_episodeclaim");
        game.Press("btn-positive");
        game.WaitForInput(Box);
    }

    private static void PressChest(LevelScreen game, int episode)
    {
        Scroll.ShowLevel(episode * UserProfile.EpisodeTotalLevels);
        game.World.Run(1);
        game.Click(Scroll.ChestOf(episode)!);
        game.World.Run(1);
    }
}
