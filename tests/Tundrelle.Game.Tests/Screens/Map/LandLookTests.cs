using System.Numerics;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Episodes;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Screens.Map;

public sealed class LandLookTests
{
    private const int Episodes = 251;

    private readonly World _world = new(new WorldOptions { Content = TestContent.All, Headless = false });

    private LandLooks Looks => LandLooks.Of(_world);

    private LandAtlas Atlas => LandAtlas.Of(_world);

    [Fact]
    public void The_look_changes_every_forty_to_sixty_levels_and_only_the_end_is_a_festival()
    {
        string[] names = [.. Enumerable.Range(1, Episodes).Select(episode => Looks.ForEpisode(episode).Name)];
        int[] changes = [0, .. Enumerable.Range(1, Episodes - 1).Where(i => names[i] != names[i - 1]), Episodes];

        Assert.All(changes.Zip(changes.Skip(1)), static stretch => Assert.InRange(stretch.Second - stretch.First, 2, 3));
        Assert.True(names.Distinct().Count() >= 8);
        Assert.Equal(changes[^2], Array.IndexOf(names, names[^1]));
    }

    /// <summary>Twice the episodes, because the journey then begins anew.</summary>
    [Fact]
    public void No_two_looks_in_a_row_share_a_ground()
    {
        for (int episode = 1; episode < 2 * Episodes; episode++)
        {
            var (look, next) = (Looks.ForEpisode(episode), Looks.ForEpisode(episode + 1));
            Assert.True(look == next || look.Ground != next.Ground, $"From episode {episode} on, {next.Name} stands on the ground of {look.Name}.");
        }
    }

    /// <summary>Windows show an island of any ground in place of a cake one, and cliffs are repeated at a fixed distance.</summary>
    [Fact]
    public void The_pictures_of_all_grounds_fit_the_same_places()
    {
        foreach (string ground in Looks.All.Select(static look => look.Ground).Where(static ground => ground.Length > 0).Distinct())
        {
            Assert.Equal(FrameOf("cliff_ice"), FrameOf($"cliff_{ground}"));
            Assert.Equal(FrameOf("cake_ice"), FrameOf($"cake_{ground}"));
            Assert.Equal(FrameOf("stairs"), FrameOf($"stairs_{ground}"));
        }

        (Vector2 Size, Vector2 Pivot) FrameOf(string name)
        {
            var picture = _world.Content.Pictures.Find($"lands/{name}")!;
            return (picture.Size, picture.Pivot);
        }
    }

    [Fact]
    public void The_light_passes_softly_from_one_look_to_the_next()
    {
        for (int episode = 1; episode < Episodes; episode++)
        {
            var (light, above) = (Looks.LandOf(episode, Atlas).Light, Looks.LandOf(episode + 1, Atlas).Light);
            Assert.Equal(Looks.ForEpisode(episode).Light, light.OnGround(Land.Height / 2));
            if (episode % LandAtlas.LandCount != 0)
                Assert.True((light.OnGround(Land.Height).AsVector() - above.OnGround(0).AsVector()).Length() < 0.001f, $"The light breaks above episode {episode}.");
        }
    }

    [Fact]
    public void A_page_ends_at_a_sea_under_the_sky_ahead_and_the_next_begins_there_in_the_clouds()
    {
        var map = _world.Spawn("Parts/Map/World", GameUIController.instance.UICanvas).GetBelow<EpisodeScrollManager>()!;
        for (int last = LandAtlas.LandCount; last < Episodes; last += LandAtlas.LandCount)
        {
            map.ShowLevel(20 * last);
            Assert.Equal(Looks.ForEpisode(last + 1).Sky, map.pageEnd.Get<PictureGroup>()!.Pictures[0].Picture.Id);
            string sea = LakeOf("Land-10");

            map.ShowLevel(20 * last + 1);
            Assert.Equal(sea, LakeOf("Land-1"));
            Assert.Contains("cloud_bank", NamesIn("Props", "Land-1"));
        }

        string LakeOf(string land) => NamesIn("Ground", land).First(static name => name.StartsWith("lake_"));

        IEnumerable<string> NamesIn(string layer, string land) => map.Object.FindBelow(layer)!.Children.Single(thing => thing.Name == land)
            .GetAllBelow<PictureGroup>(true).SelectMany(static group => group.Pictures).Select(static placed => placed.Picture.Name);
    }

    [Fact]
    public void No_light_falls_on_the_last_land_from_beyond_the_game()
        => Assert.Equal(Looks.ForEpisode(Episodes).Light, Looks.LandOf(Episodes, Atlas).Light.OnGround(Land.Height));

    [Fact]
    public void The_first_lands_are_those_of_the_plan()
    {
        foreach (var plan in Atlas.Lands.Take(3))
        {
            var land = Looks.LandOf(plan.Number, Atlas);
            Assert.Equal((Tint.White, "lands/sky"), (land.Look.Light, land.Look.Sky));
            Assert.Equal([.. plan.Pastels, .. plan.Syrups, .. plan.Cliffs, .. plan.TallProps], [.. land.Pastels, .. land.Syrups, .. land.Cliffs, .. land.TallProps]);
        }
    }

    [Fact]
    public void The_terraces_of_a_land_take_turns_in_every_look()
        => Assert.All(Enumerable.Range(1, Episodes).Select(episode => Looks.LandOf(episode, Atlas)), static land => Assert.Equal(2, land.Pastels.Distinct().Count()));

    [Theory]
    [InlineData("Halloween")]
    [InlineData("Christmas")]
    [InlineData("Valentine")]
    public void A_theme_in_season_dresses_all_pages(string theme)
    {
        (UserProfile.CurrentTheme, UserProfile.ThemeAvailble) = (theme, true);

        Assert.Equal(theme.ToLowerInvariant(), Assert.Single(Enumerable.Range(1, Episodes).Select(episode => Looks.ForEpisode(episode)).Distinct()).Name);
        The_terraces_of_a_land_take_turns_in_every_look();
        var map = _world.Spawn("Parts/Map/World", GameUIController.instance.UICanvas);
        Assert.Single(map.FindBelow("ParticleContainer")!.Children);

        UserProfile.ThemeAvailble = false;
        Assert.Equal("noon", Looks.ForEpisode(1).Name);
    }

    [Theory]
    [InlineData(24, "cocoa")] // Fudge Falls
    [InlineData(45, "caramel")] // Caramel Delight
    [InlineData(48, "cherry")] // Strawberry Falls
    [InlineData(72, "cocoa")] // Fudge Falls again
    [InlineData(50, "soda berry caramel grape")] // Frosting Rainbow
    public void The_name_of_a_land_says_what_flows_there(int episode, string syrups)
        => Assert.Equal(syrups, string.Join(' ', Looks.LandOf(episode, Atlas).Syrups));

    [Theory]
    [InlineData("noon  ", "nun  ", "'nun'")]
    [InlineData("name=\"noon\"", "nam=\"noon\"", "'name'")]
    [InlineData("light=\"#", "light=\"x", "colour")]
    public void A_fault_is_named(string right, string wrong, string hint)
    {
        string text = _world.Content.Files.ReadText("Map/Looks")!;

        string message = Assert.Throws<FormatException>(() => LandLooks.Read(text.Replace(right, wrong), "Looks.xml")).Message;

        Assert.StartsWith("Looks.xml: ", message);
        Assert.Contains(hint, message);
    }

    [Fact]
    public void A_new_land_of_the_night_is_as_bright_as_its_window_but_for_its_lamps()
    {
        var island = _world.Spawn("Parts/Episodes/Island", GameUIController.instance.UICanvas);

        island.GetBelow<LandView>()!.Show(106);

        Assert.True(Looks.ForEpisode(106).IsNight);
        Assert.All(island.GetAllBelow<Image>(true).Where(static image => image.Object.Name != "glow"), static image => Assert.Equal(Tint.White, image.Color));
        Assert.Equal(Tint.White, island.GetBelow<Skeleton>()!.Color);
    }

    [Fact]
    public void What_drifts_beside_a_board_exists()
        => Assert.All(Looks.All.Where(static look => look.Drift.Length > 0), look => Assert.NotEmpty(_world.Spawn($"Parts/Hud/Backgrounds/{look.Drift}").Children));

    [Fact]
    public void Each_land_wears_its_look_and_the_first_gets_its_own_back()
    {
        var map = _world.Spawn("Parts/Map/World", GameUIController.instance.UICanvas).GetBelow<EpisodeScrollManager>()!;
        var first = Pictures();

        foreach (var look in Looks.All)
        {
            int episode = Enumerable.Range(1, Episodes).First(number => Looks.ForEpisode(number) == look);
            map.ShowLevel(20 * episode - 10);
            _world.Step();
            Assert.Contains(Pictures(), placed => placed.Color == look.Light);
            // Neighbours may send some of theirs.
            var weather = map.Object.FindBelow("ParticleContainer")!.Children.MaxBy(static weather => weather.GetAllBelow<ParticleEmitter>(true).Sum(static emitter => emitter.Rate))!;
            Assert.Equal(look.Weather, weather.Name.Replace("(Clone)", ""));
            var lastLand = map.Object.FindBelow("Ground")!.Children.Single(static land => land.Name == "Land-10").Get<PictureGroup>()!.Pictures;
            string sea = Looks.ForEpisode((episode + 9) / 10 * 10).Sea;
            Assert.Equal($"lake_{sea}", lastLand.Last(static placed => placed.Picture.Name.StartsWith("lake_")).Picture.Name);
        }
        map.ShowLevel(1);

        Assert.Equal(first, Pictures());

        PlacedPicture[] Pictures()
            => [.. new[] { "Sky", "Ground", "Crossings", "Props" }.SelectMany(layer => map.Object.FindBelow(layer)!.Children).SelectMany(static land => land.Get<PictureGroup>()!.Pictures)];
    }
}
