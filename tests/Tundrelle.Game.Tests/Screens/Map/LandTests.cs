using System.Numerics;
using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Effects;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Screens.Map.Lands.Ornaments;
using Tundrelle.Game.Screens.Map.Lands.Particles;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tests.Screens.Map;

public sealed class LandTests
{
    private const int Pages = 26;

    private readonly World _world = new(new WorldOptions { Content = TestContent.All, Headless = false });

    private LandAtlas Atlas => LandAtlas.Of(_world);

    [Fact]
    public void Buttons_stand_apart_on_terrace_tops_within_an_upright_window()
    {
        foreach (var land in Atlas.Lands)
        {
            foreach (var (index, terrace) in land.Terraces.Index())
                Assert.All(terrace.Levels, place => Assert.InRange(place.Y, terrace.Edge + 50, land.BackOf(index) - 50));
        }
        for (int page = 0; page < Pages; page++)
        {
            var path = Atlas.PathFor(10 * page + 1);
            var places = Enumerable.Range(0, 200).Select(slot => path.PlaceOf(slot)).ToList();
            Assert.All(places, static place => Assert.InRange(place.X, -260, 260));
            Assert.All(places.Zip(places.Skip(1)), static pair => Assert.True(Vector2.Distance(pair.First, pair.Second) >= 130, $"{pair}"));
        }
    }

    [Fact]
    public void A_land_returns_only_after_others_and_the_road_goes_on_from_one_to_the_next()
    {
        Land[] road = [.. Enumerable.Range(1, 10 * Pages).Select(Atlas.ForEpisode)];

        Assert.Equal(Enumerable.Range(1, 10), road.Take(10).Select(static land => land.Number));
        for (int i = 3; i < road.Length; i++)
        {
            Assert.DoesNotContain(road[i].Number, road[(i - 2)..i].Select(static land => land.Number));
            float bridge = Atlas.AboveEpisode(i).Terraces[0].Stairs;
            Assert.Equal(Math.Sign(road[i - 1].Terraces[^1].Levels[^1].X), Math.Sign(bridge));
            // In the clouds between two pages it changes sides.
            Assert.Equal(i % 10 == 0 ? -bridge : bridge, road[i].Terraces[0].Stairs);
        }
    }

    [Fact]
    public void No_prop_stands_on_the_path_and_every_map_looks_the_same()
    {
        var path = Enumerable.Range(0, 1990).Select(i => Atlas.PathFor(1).PlaceOf(i / 10f)).ToList();
        var feet = PropFeet();

        Assert.True(feet.Count > 2000);
        Assert.DoesNotContain(feet, foot => Math.Abs(foot.X) < 320 && path.Exists(place => Vector2.Distance(place, foot) < 38));
        Assert.Equal(feet, PropFeet());
    }

    [Theory]
    [InlineData(" levels=\"", " levels=\"0 0, ", "20 levels")]
    [InlineData(" syrup=", " sirup=", "'syrup'")]
    [InlineData(" island=", " isle=", "islands")]
    [InlineData("names=\"1 15 ", "names=\"1 ", "name 15")]
    public void A_fault_of_the_plan_is_named(string right, string wrong, string hint)
    {
        string text = _world.Content.Files.ReadText("Map/Lands")!.Replace(right, wrong);

        string message = Assert.Throws<FormatException>(() => LandAtlas.Read(text, "Lands.xml")).Message;

        Assert.StartsWith("Lands.xml: ", message);
        Assert.Contains(hint, message);
    }

    [Fact]
    public void The_bee_visits_its_points_and_starts_over_when_shown_again()
    {
        var bee = _world.Spawn("Parts/Map/Ornaments/Bee");

        _world.Run(2.9);
        Assert.Equal(0, bee.LocalPosition.X);
        _world.Run(3);
        Assert.Equal(250, bee.LocalPosition.X, 0.01);

        bee.Active = false;
        bee.Active = true;
        _world.Step();
        Assert.Equal(0, bee.LocalPosition.X);
    }

    [Fact]
    public void Moving_props_begin_again_without_a_jump()
    {
        var props = _world.Content.Clips.Names.Where(static name => name.StartsWith("lands/", StringComparison.Ordinal)).ToList();
        Assert.True(props.Count > 10);
        foreach (string name in props)
        {
            var clips = _world.Content.Clips.Find(name)!;
            var land = new SceneObject(_world, "land", null, active: false);
            var prop = _world.Spawn("Parts/Map/MovingProp", land).Get<Skeleton>()!;
            prop.Object.Get<MovingProp>()!.Show(clips, new PlacedPicture(_world.Content.Pictures.Missing, Matrix3x2.Identity, Tint.White), isOneOfMany: false);
            prop.StartTime = clips.Find("life")!.Seconds - 0.3f;
            land.Active = true;
            _world.Run(0.28);
            var last = Seen(prop, 0.5f);
            _world.Run(0.05);
            var first = Seen(prop, 0);
            Assert.All(last, before => Assert.True(first.Exists(after => after.Name == before.Name && Vector2.Distance(after.Place, before.Place) < 12), $"{name}: {before}"));
            land.Destroy();
        }

        static List<(string Name, Vector2 Place)> Seen(Skeleton prop, float alpha)
            => [.. prop.Pictures.ToArray().Where(part => part.Color.A > alpha).Select(static part => (part.Picture.Name, part.Place.Translation))];
    }

    [Fact]
    public void A_moving_prop_rests_out_of_view()
    {
        var prop = _world.Spawn("Parts/Map/MovingProp");
        _world.Run(0.1);
        Assert.True(prop.Get<Skeleton>()!.Enabled);

        prop.LocalPosition = new Vector3(0, 3 * _world.View.HalfHeight + 1000, 0);
        _world.Run(0.1);
        Assert.False(prop.Get<Skeleton>()!.Enabled);
    }

    [Fact]
    public void An_effect_comes_after_its_wait_and_goes_again()
    {
        var sprinkles = _world.Spawn("Parts/Map/Ornaments/Confetti").Find("sprinkles")!;

        Assert.False(_world.RunUntil(() => sprinkles.Active, 3.9));
        Assert.True(_world.RunUntil(() => sprinkles.Active, 4.3));
        Assert.True(_world.RunUntil(() => !sprinkles.Active, 2.6));
        Assert.False(_world.RunUntil(() => sprinkles.Active, 5.4));
        Assert.True(_world.RunUntil(() => sprinkles.Active, 4.3));
    }

    [Fact]
    public void A_one_shot_effect_ends_after_each_showing_and_does_not_return_with_its_parent()
    {
        var (home, button) = (new SceneObject(_world, "home"), new SceneObject(_world, "button"));
        var effect = new SceneObject(_world, "effect", home);
        effect.Add(new EpisodeParticleDespawn { setparentOnDisable = true });
        effect.SetParent(button);

        Assert.False(_world.RunUntil(() => !effect.Active, 2.9));
        _world.Run(0.2);
        Assert.Equal((false, home), (effect.Active, effect.Parent));

        effect.Active = true;
        home.Active = false;
        home.Active = true;
        Assert.False(effect.Active);
    }

    [Fact]
    public void An_effect_draws_in_front_only_for_the_first_seconds_of_each_showing()
    {
        var emitter = new SceneObject(_world, "effect").Add<ParticleEmitter>();
        emitter.Object.Add<EpisodeParticleLayerChange>();
        _world.Run(1.5);
        emitter.Object.Active = false;
        Assert.Equal(SortingLayer.Default, emitter.SortingLayer);

        emitter.Object.Active = true;
        _world.Run(1.9);
        Assert.Equal(SortingLayer.Particle, emitter.SortingLayer);
        _world.Run(0.2);
        Assert.Equal(SortingLayer.Default, emitter.SortingLayer);
    }

    private List<Vector2> PropFeet()
    {
        var lands = _world.Spawn("Parts/Map/World", GameUIController.instance.UICanvas).FindBelow("Props")!.Children;
        return [.. lands.SelectMany(FeetOf)];

        static IEnumerable<Vector2> FeetOf(SceneObject land)
            => land.GetAllBelow<PictureGroup>(true).SelectMany(static group => group.Pictures).Select(static prop => prop.Place.Translation)
                .Concat(land.GetAllBelow<MovingProp>(true).Select(static prop => prop.Object.LocalPosition.AsVector2()))
                .Select(foot => foot + land.LocalPosition.AsVector2());
    }
}
