using System.Numerics;
using Tundrelle.Engine.Routines;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Profile.Records;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Special;
using Tundrelle.Game.Tests.Screens.Hud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Tests.Screens.Map;

public class SpecialMapTests
{
    private const string MapName = EpisodeScreenManager.ScreenName;

    private readonly LevelScreen _game = MapLoop.OnMap(furthest: 35);
    private readonly EventPath _event = new();

    private static EpisodeScreenManager Manager => EpisodeScreenManager.instance!;

    private static SpecialMap Path => Manager.SpecialMap!;

    private static string Faces => string.Concat(Enumerable.Range(1, 5).Select(level => Path.ButtonOf(level).State.ToString()[0]));

    [Fact]
    public void An_event_path_replaces_the_map_until_the_back_key_leaves_it()
    {
        Enter(furthest: 3);

        Assert.Equal("PPCLL", Faces);
        Assert.Equal("level_hard_locked", Path.ButtonOf(5).face.PictureName);
        Assert.False(MapLoop.Shows("left-side-panel") || MapLoop.Shows("btn-map-list") || Manager.scroll.IsRunning);
        _game.Click(Path.ButtonOf(2).Object);
        _game.World.Run(1);
        Assert.Equal(MapName, LevelScreen.Top);

        StackManager.instance.OnBackButtonPressed(false);
        _game.WaitForInput(MapName);

        Assert.Null(Manager.SpecialMap);
        Assert.True(MapLoop.Shows("left-side-panel") && MapLoop.Shows("btn-map-list") && MapLoop.Shows("Level-35"));
        Assert.Equal((25, 1), (UserProfile.TotalThemeLevles, UserProfile.Theme_lastUnlokedLevel));
    }

    [Fact]
    public void A_lost_run_rolls_back_level_by_level_and_offers_the_first()
    {
        EpisodeScreenManager.EpisodeData.ResetEventProgress = 4;
        Begin(furthest: 1);
        List<string> seen = [];

        Assert.True(_game.World.RunUntil(() =>
        {
            if (Manager.SpecialMap is not null && seen.LastOrDefault() != Faces)
                seen.Add(Faces);
            return LevelScreen.Top == _event.BoostWindow;
        }, 20));

        Assert.Equal(["PPPCL", "PPPLL", "PPLLL", "PLLLL", "CLLLL"], seen);
        Assert.Equal((1, 0), (UserProfile.CurrentLevel, EpisodeScreenManager.EpisodeData.ResetEventProgress));
    }

    [Fact]
    public void A_conclusion_walks_the_frame_to_the_chest_and_opens_no_booster_screen()
    {
        _event.IsWon = EpisodeScreenManager.EpisodeData._callBoostScreen = true;
        Enter(furthest: 5);
        _game.World.Run(2);

        var frame = Path.MovingObject.LocalPosition;
        Assert.True(Vector2.Distance(new(frame.X, frame.Y), Path.View.PlaceOf(6)) < 5);
        Assert.Equal(MapName, LevelScreen.Top);
    }

    [Fact]
    public void Only_popups_that_suit_a_special_map_open_on_it()
    {
        List<PopupPriority> opened = [];
        MapEvents.Current.PopupSources.Add(() =>
        {
            foreach (var priority in (PopupPriority[])[PopupPriority.League, PopupPriority.DailyRewards, PopupPriority.Sale])
                EpisodeScreenManager.AddDetailsInPopupList(PopupQueue.Call(priority.ToString(), priority, () => opened.Add(priority)));
        });

        Enter(furthest: 1);
        _game.World.Run(2);

        Assert.Equal([PopupPriority.DailyRewards], opened);
        Assert.Empty(EpisodeScreenManager.lst_popups);
    }

    [Fact]
    public void A_reload_of_the_records_keeps_those_of_the_event()
    {
        Enter(furthest: 3);

        UserProfile.instance!.LoadLevelData();
        Manager.OnProgressChanged();

        Assert.Equal(3, UserProfile.Theme_lastUnlokedLevel);
        Assert.NotNull(UserProfile.instance.GetLevelData(3, "Level_5"));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    [InlineData(25)]
    [InlineData(30)]
    public void Every_trail_has_room_for_each_level_and_the_chest(int levels)
    {
        foreach (var trail in Trail.All(_game.World))
        {
            var land = trail.Lay(levels);
            Vector2[] places = [.. land.Terraces.SelectMany(static terrace => terrace.Levels)];

            Assert.Equal(levels + 1, places.Length);
            Assert.All(places.Zip(places.Skip(1)), static pair => Assert.True(Vector2.Distance(pair.First, pair.Second) >= 130));
            string[] names = [land.Landmark, land.Look.Sky, trail.PlayedFace ?? "", .. land.TallProps, .. land.RoundProps, .. land.SmallProps];
            Assert.All(names.Where(static name => name.Contains('/')), name => Assert.NotNull(_game.World.Content.Pictures.Find(name)));
        }
    }

    private void Begin(int furthest)
    {
        MapEvents.Current.SpecialEpisodes.Insert(0, _event);
        NowPlaying.Tournament = new LevelTournamentRun(5, 1, 1) { HardLevels = [5] };
        UserProfile.TotalThemeLevles = 5;
        UserProfile.instance!.GetThemeLevelDetails("Level_5");
        for (int level = 2; level <= furthest; level++)
            UserProfile.instance.CreatenodeWithDefaultValue(level, "Level_5");
        UserProfile.Theme_lastUnlokedLevel = furthest;
        Manager.RestartEntry();
    }

    private void Enter(int furthest)
    {
        Begin(furthest);
        _game.WaitForInput(MapName);
    }

    private sealed class EventPath : SpecialEpisode
    {
        public bool IsWon { get; set; }

        public override bool IsOpen => EpisodeScreenManager.isEventLevel;

        public override string Title => "Five levels";

        public override string BoostWindow => "Help";

        public override void OnChestPressed() { }

        public override void Leave() => NowPlaying.Tournament = null;

        public override IEnumerator<Wait>? Conclude(SpecialMap map) => IsWon ? map.OnEventComplete() : null;
    }
}
