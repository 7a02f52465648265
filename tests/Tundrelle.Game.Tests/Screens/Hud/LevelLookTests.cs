using System.Numerics;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud.Scenery;
using Tundrelle.Game.Screens.LevelStart;
using Tundrelle.Game.Screens.Map.Lands;

namespace Tundrelle.Game.Tests.Screens.Hud;

public class LevelLookTests
{
    [Fact]
    public void A_hard_level_dresses_the_hud_and_its_popups_and_the_next_level_gets_the_normal_look_back()
    {
        var game = new LevelScreen(level: 12);
        Assert.Equal(("hud_moves_hard", "panel_purple", true), LookAfterLoss(game));

        LevelLauncher.PlayAlone(1);
        game.WaitForBoard();

        Assert.Equal(("hud_moves", "panel", false), LookAfterLoss(game));
    }

    [Theory]
    [InlineData("", false, "atmosphere-1")]
    [InlineData("Easter_2", false, "atmosphere-1")]
    [InlineData("Valentine_1", false, "dusk atmosphere-3")]
    [InlineData("Halloween_1", false, "dusk atmosphere-1")]
    [InlineData("Halloween_1", true, "dusk batanim")]
    [InlineData("Christmas_1", true, "dusk gamepay_snowfall umbrella-top-snow")]
    public void The_season_decides_what_is_in_the_sky(string theme, bool isSpecialEpisode, string shown)
    {
        var background = new LevelScreen().World.Root.GetBelow<GamePlayBackgroundUpdator>()!;

        background.ShowSeason(theme, isSpecialEpisode);

        var things = background.Sky!.Children.Append(background.Snowfall!).Append(background.UmbrellaSnow!);
        Assert.Equal(shown, string.Join(' ', things.Where(static thing => thing.Active).Select(static thing => thing.Name)));
    }

    [Theory]
    [InlineData(61, true)] // an evening in the canyon
    [InlineData(161, false)] // it would grey the snow
    [InlineData(3681, true)] // blue light on snow
    [InlineData(1021, false)] // it would grey the sand
    public void The_light_of_a_look_falls_on_the_backdrops_that_it_suits_and_a_season_has_its_own(int level, bool isSuited)
    {
        var world = new LevelScreen(level: level).World;
        var background = world.Root.GetBelow<GamePlayBackgroundUpdator>()!;
        var land = background.Object.Get<PictureVisual>()!;
        Assert.Equal(isSuited, land.Color != Tint.White);
        Assert.Equal(LandLooks.Of(world).ForEpisode((level + 19) / 20).Haze, background.Haze!.Alpha);

        background.ShowSeason("Halloween_1", isSpecialEpisode: true);
        Assert.Equal((Tint.White, 0), (land.Color, background.Haze.Alpha));
    }

    /// <summary>Designers play levels of any number.</summary>
    [Fact]
    public void A_level_beyond_the_last_episode_has_the_look_of_the_first()
    {
        var background = new LevelScreen(level: 45).World.Root.GetBelow<GamePlayBackgroundUpdator>()!;
        string first = PictureOf(1);
        Assert.NotEqual(first, PictureOf(45));
        Assert.Equal(first, PictureOf(90_000));

        string PictureOf(int level)
        {
            UserProfile.CurrentLevel = level;
            background.Object.Active = false;
            background.Object.Active = true;
            return background.Object.Get<PictureVisual>()!.Picture!.Name;
        }
    }

    [Theory]
    [InlineData(45, "bg-map-3_day")]
    [InlineData(215, "bg-map-3_day")]
    [InlineData(2125, "bg-map-3")]
    public void The_market_lies_in_daylight_unless_it_is_night_in_the_levels_land_on_the_map_or_a_season_comes(int level, string picture)
    {
        var background = new LevelScreen(level: level).World.Root.GetBelow<GamePlayBackgroundUpdator>()!;
        var land = background.Object.Get<PictureVisual>()!;
        Assert.Equal((picture, picture), (land.Picture!.Name, background.Life!.Background));

        background.ShowSeason("Halloween_1", isSpecialEpisode: false);
        Assert.Equal("bg-map-3", land.Picture.Name);
    }

    [Theory]
    [InlineData(12, "snow")]
    [InlineData(31, "icing")]
    [InlineData(65, "caramel")]
    [InlineData(501, "snow")] // the yeti brings his own land
    public void The_boards_frame_carries_what_covers_the_land(int level, string topping)
    {
        _ = new LevelScreen(level: level, isSeen: true);

        var caps = LevelScreen.Board.Session.gameBoard.Find("pattern")!.Children.Where(static piece => piece.Name.EndsWith("_l") || piece.Name.EndsWith("_s")).ToList();
        Assert.NotEmpty(caps);
        Assert.All(caps, cap => Assert.StartsWith($"board_{topping}_", cap.Name));
    }

    [Theory]
    [InlineData(8, true)]
    [InlineData(90, true)] // its only room is over a notch of the board
    [InlineData(250, true)]
    [InlineData(931, true)] // in wide windows beside the girl's sign
    [InlineData(45, false)] // the mole takes the room
    [InlineData(901, false)] // the yeti brings his own land
    public void The_landmark_of_the_map_stands_in_view_beside_the_board_also_after_the_window_was_turned(int level, bool isShown)
    {
        var world = new LevelScreen(level: level, isSeen: true).World;
        var land = world.Root.GetBelow<LandAround>()!.Object;
        var sign = world.Find("img-sign-wide")!;
        string landmark = LandLooks.Of(world).LandOf((level + 19) / 20, LandAtlas.Of(world)).Landmark;
        foreach (var window in (ReadOnlySpan<Vector2>)[new(540, 960), new(1280, 720), new(360, 800)])
        {
            world.View.WindowSize = window;
            world.Run(0.2f);

            var found = land.Get<PictureGroup>()!.Pictures.Where(picture => picture.Picture.Id == landmark).ToList();

            Assert.Equal(isShown ? 1 : 0, found.Count);
            // From a little above the foot to the top.
            foreach (float height in (ReadOnlySpan<float>)(isShown ? [80, 200, 300] : []))
            {
                var place = land.ToWorld(new Vector3(Vector2.Transform(new Vector2(0, height), found[0].Place), 0));
                Assert.NotEqual(true, LevelScreen.Board.CellAt(place)?._BlockType.HasGround);
                Assert.Equal("bg-map", world.Pointer.ObjectAt(world.View.ToPixel(place))?.Name);
                Assert.False(world.View.IsLandscape && sign.Rect!.Contains(sign.ToLocal(place).AsVector2()));
            }
        }
    }

    private static (string Moves, string Panel, bool HasCaption) LookAfterLoss(LevelScreen game)
    {
        string moves = game.World.Find("img-moves")!.Get<PictureVisual>()!.Picture!.Name;
        LevelScreen.Lose();
        game.WaitFor("LevelFail");
        var sign = game.World.Root.GetBelow<Tundrelle.Game.Screens.ResetHardLevelDesign>()!;
        return (moves, sign.Object.Parent!.Get<PictureVisual>()!.Picture!.Name, sign.txtHard!.Active);
    }
}
