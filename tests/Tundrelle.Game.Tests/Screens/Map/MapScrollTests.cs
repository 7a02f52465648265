using System.Numerics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Tests.Screens.Map;

public sealed class MapScrollTests
{
    private static readonly Vector2 s_upright = new(720, 1280);
    private static readonly Vector2 s_wide = new(1280, 720);

    private World _world = null!;
    private EpisodeScrollManager _map = null!;

    private int[] ActiveEpisodes => [.. _map.episodeData.Where(static block => block.isActive).Select(static block => block.episodeNo)];

    [Theory]
    [InlineData(1, 1, 1)]
    [InlineData(200, 1, 10)]
    [InlineData(201, 2, 11)]
    [InlineData(400, 2, 20)]
    [InlineData(5020, 26, 251)]
    public void Opens_at_the_players_level(int level, int page, int episode)
    {
        Open(level);

        Assert.Equal((page, episode, 0), (_map.Page, _map.EpisodeInView, _map.SideOfView(level)));
        Assert.Equal($"Level-{level}", _map.ButtonOf(level)!.Name);
        Assert.True(_map.ButtonOf(level)!.IsActiveInScene);
        Assert.Equal((page > 1, page < 26, page == 26), (_map.previousSign.Active, _map.nextSign.Active, _map.comingSoonSign.Active));
    }

    [Fact]
    public void Only_the_blocks_around_the_view_are_active()
    {
        Open(1);
        Assert.Equal([1, 2], ActiveEpisodes);

        _map.ShowLevel(50);

        Assert.Equal([2, 3, 4], ActiveEpisodes);
        Assert.False(_map.ButtonOf(1)!.IsActiveInScene);
        Assert.Equal((-1, 0, 1, 1), (_map.SideOfView(1), _map.SideOfView(50), _map.SideOfView(70), _map.SideOfView(201)));
    }

    [Fact]
    public void Showing_a_block_leaves_hidden_parts_of_its_buttons_hidden()
    {
        Open(1);
        var gift = new SceneObject(_world, "gift", _map.ButtonOf(90), active: false);

        _map.ShowLevel(90);

        Assert.True(gift.Parent!.IsActiveInScene);
        Assert.False(gift.Active);
    }

    [Fact]
    public void A_short_last_episode_ends_the_map()
    {
        Open(5001, totalLevels: 5010);
        var filled = new List<int>();
        _map.FillButton += (_, level) => filled.Add(level);

        _map.SyncMapProgress(false);
        Press(Key.PageUp, times: 6);

        Assert.Equal(Enumerable.Range(5001, 10), filled);
        Assert.Equal([251], ActiveEpisodes);
        Assert.Equal(10, _map.episodeData[0].levelButtons.Count(static button => button.Active));
        Assert.Equal(3570, _map.InView.Top, 0.5);
    }

    [Fact]
    public void The_signs_turn_pages_with_the_same_objects()
    {
        Open(195);
        var first = _map.ButtonOf(1);
        int pageChanges = 0;
        _map.PageChanged += () => pageChanges++;

        Press(Key.Home);
        Click(_map.nextSign);

        Assert.Same(first, _map.ButtonOf(201));
        Assert.Equal((1, 11, 0), (pageChanges, _map.EpisodeInView, _map.SideOfView(201)));
        Assert.Equal(12, _map.ChestOf(12)!.GetAbove<ChestPlace>()!.Episode);
        Assert.Null(_map.ChestOf(2));

        Press(Key.End);
        Click(_map.previousSign);

        Assert.Equal((1, 0), (_map.Page, _map.SideOfView(195)));
    }

    /// <summary>They share the scenery of the lands, and each start of the game opens a second map to warm up.</summary>
    [Fact]
    public void The_map_of_another_world_leaves_the_lands_of_this_one_alone()
    {
        Open(1, isSeen: true);
        var (world, map) = (_world, _map);
        var ornaments = Ornaments();

        Open(201, isSeen: true);
        world.Enter();
        map.Object.Active = false;
        map.Object.Active = true;

        Assert.Equal(ornaments, Ornaments());

        SceneObject[] Ornaments() => [.. map.layers.ornaments.Children.SelectMany(static land => land.Children)];
    }

    [Fact]
    public void The_frame_leads_back_from_another_page()
    {
        Open(130);
        var seen = new List<int>();
        _map.EpisodeInViewChanged += seen.Add;
        _map.ShowLevel(641);
        Assert.Equal([33], seen);

        _map.OnUserProfileFrameClick();
        _world.Run(1);

        Assert.Equal((7, 0), (_map.EpisodeInView, _map.SideOfView(130)));
    }

    [Theory]
    [InlineData(935)]
    [InlineData(300)] // Its landmark does not move.
    public void The_loading_screen_shows_the_land_that_follows(int level)
    {
        Open(45, isSeen: true);
        _world.Preferences.SetInt(StoredKeys.UnlockedEpisode, 3);
        var loading = GameUIController.instance.loadingScreen = _world.Spawn("Screens/Loading", GameUIController.instance.UICanvas).Add<Loading>();
        Assert.Equal([LandmarkOf(45)], Landmarks());

        loading.Object.Active = false;
        _map.JumpToLevel(level);

        Assert.Equal([LandmarkOf(level)], Landmarks());

        string LandmarkOf(int level) => LandLooks.Of(_world).LandOf((level + 19) / 20, LandAtlas.Of(_world)).Landmark;

        IEnumerable<string?> Landmarks() => loading.Object.GetAllBelow<LandmarkView>()
            .Select(static view => view.still.Object.IsActiveInScene ? view.still.Picture!.Id : view.moving!.Character?.Name);
    }

    [Fact]
    public void A_gate_opens_before_the_player()
    {
        Open(20);
        Assert.Equal((true, false), (_map.episodeData[0].IsGateOpen, _map.episodeData[1].IsGateOpen));

        _map.WalkedLevel = 20.3f;

        Assert.Equal((true, false), (_map.episodeData[1].IsGateOpen, _map.episodeData[2].IsGateOpen));
    }

    [Fact]
    public void A_gate_stands_behind_the_levels_again_once_the_player_is_through()
    {
        Open(20);
        var gate = _map.levelContainer.GetAllBelow<LandGate>(true)[1].Object;

        _map.WalkedLevel = 20.8f;
        Assert.Same(_map.markers, gate.Parent);

        _map.WalkedLevel = 21;
        Assert.Same(_map.levelContainer, gate.Parent);
        Assert.InRange(gate.SiblingIndex, 0, _map.ButtonOf(21)!.SiblingIndex);
    }

    [Theory]
    [InlineData(720, 1280)]
    [InlineData(1280, 720)]
    public void The_last_level_of_a_land_shows_the_gate_ahead_and_not_yet_its_name(int width, int height)
    {
        Open(40, new Vector2(width, height));
        _map.ShowLevel(40);

        float gate = _map.levelContainer.GetAllBelow<LandGate>(true)[2].Object.LocalPosition.Y;
        Assert.InRange(gate, _map.PlaceOf(40).Y, _map.InView.Top - 150);
        Assert.Equal((2, 0), (_map.EpisodeInView, _map.SideOfView(40)));
    }

    [Theory]
    [InlineData(1400, 720, 1280)]
    [InlineData(2800, 720, 1280)]
    [InlineData(5020, 720, 1280)]
    [InlineData(2800, 1280, 720)]
    [InlineData(5020, 1280, 720)]
    public void The_last_level_of_a_page_shows_the_sign_behind_it_and_upright_its_balloons(int level, int width, int height)
    {
        Open(level, new Vector2(width, height));

        var sign = _map.nextSign.Active ? _map.nextSign : _map.comingSoonSign;
        float place = _map.pageEnd.LocalPosition.Y + _map.signs.LocalPosition.Y + sign.LocalPosition.Y;
        Assert.InRange(place, _map.PlaceOf(level).Y, _map.InView.Top - (width < height ? 235 : 140));
        Assert.Equal(0, _map.SideOfView(level));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(10)]
    public void No_bar_cuts_the_sign_behind_a_page(int notches)
    {
        Open(4995, new Vector2(1600, 900));
        Zoom(notches);
        for (int level = 4995; level <= 5000; level++)
        {
            _map.ShowLevel(level);
            float sign = _map.pageEnd.LocalPosition.Y + _map.signs.LocalPosition.Y + _map.nextSign.LocalPosition.Y;
            float bar = _map.InView.Top - 84 / _map.episodeContentRect.Object.LocalScale.Y;
            Assert.False(sign - 50 < bar && sign + 50 > bar, $"cut at level {level}");
        }
    }

    [Fact]
    public void A_walk_between_two_levels_has_an_even_pace()
    {
        Open(20);
        const int steps = 40;
        float pace = _map.PathLength(20, 21) / steps;

        Assert.Equal(_map.ButtonOf(21)!.LocalPosition.AsVector2(), _map.PlaceOf(21));
        for (int i = 0; i < steps; i++)
            Assert.InRange(Vector2.Distance(_map.PlaceOf(20 + (float)i / steps), _map.PlaceOf(20 + (i + 1f) / steps)), 0.85f * pace, 1.15f * pace);
    }

    [Fact]
    public void Zoom_stays_within_its_bounds_and_not_under_a_popup()
    {
        Open(50);

        Zoom(-50);
        Assert.Equal(0.6f, _map.Zoom, 0.001);
        Assert.Equal((3, 0), (_map.EpisodeInView, _map.SideOfView(50)));

        Zoom(50);
        Assert.Equal(1, _map.Zoom);

        StackManager.instance.PushScreen(new SceneObject(_world, "popup"));
        Zoom(-1);
        Assert.Equal(1, _map.Zoom);
    }

    [Theory]
    [InlineData(1080, 1920, 753)]
    [InlineData(1080, 2340, 753)]
    [InlineData(768, 1024, 753)]
    [InlineData(1280, 720, 1272)]
    public void Resizing_keeps_the_level_in_view_and_fits_the_width(int width, int height, float shownWidth)
    {
        Open(77);

        _world.View.WindowSize = new Vector2(width, height);
        _world.Run(1.5);

        var (min, max) = _map.episodeScroll.VisibleArea;
        Assert.Equal(shownWidth, max.X - min.X, 4f);
        Assert.Equal(0, _map.SideOfView(77));
    }

    [Fact]
    public void Scrolling_allocates_nothing()
    {
        Open(100, s_wide, isSeen: true);
        Sweep();
        Sweep();

        long before = GC.GetAllocatedBytesForCurrentThread();
        Sweep();

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Sweep()
        {
            _map.ShowLevel(1);
            _map.ShowLevel(200, seconds: 1);
            for (int step = 0; step < 60; step++)
                _world.Step();
        }
    }

    private void Open(int level, Vector2? size = null, int totalLevels = 5020, bool isSeen = false)
    {
        _world = new World(new WorldOptions { Content = TestContent.All, Headless = !isSeen });
        _world.View.WindowSize = size ?? s_upright;
        (UserProfile.TotalLevels, UserProfile.lastUnlokedLevel) = (totalLevels, level);
        var window = _world.Spawn("Parts/Map/World", GameUIController.instance.UICanvas);
        StackManager.instance.PushScreen(window);
        _map = window.Get<EpisodeScrollManager>()!;
        _world.Step();
    }

    private void Press(Key key, int times = 1)
    {
        for (int i = 0; i < times; i++)
            _world.Input.Report(key);
        _world.Run(0.5);
    }

    private void Zoom(float notches)
    {
        _world.Input.ReportZoom(notches);
        _world.Run(1);
    }

    private void Click(SceneObject sign)
    {
        var pixel = _world.View.ToPixel(sign.Position);
        Assert.Same(sign.Get<Button>(), _world.Pointer.ObjectAt(pixel)?.GetAbove<Button>());
        _world.Input.ReportClick(pixel);
        _world.Run(1.5);
    }
}
