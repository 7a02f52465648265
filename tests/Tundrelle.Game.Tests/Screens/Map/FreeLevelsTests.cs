using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map;
using Tundrelle.Game.Screens.Map.Frame;
using Tundrelle.Game.Screens.Map.Panels;
using Tundrelle.Game.Screens.Map.Scroll;
using Tundrelle.Game.Tests.Screens.Hud;

namespace Tundrelle.Game.Tests.Screens.Map;

/// <summary>Wherever the player stands, no bar or button lies on their frame, their level or the two beside it.</summary>
public class FreeLevelsTests
{
    /// <summary>Not divisible by the number of levels in a land, so that all places of all lands have their turn.</summary>
    private const int Stride = 7;

    /// <summary>A button's number and most of its face.</summary>
    private static readonly Vector2[] s_face = [new(0, 6), new(-34, 6), new(34, 6), new(0, 32), new(0, -20)];

    private static readonly Vector2[] s_number = [new(0, 6), new(-22, 6), new(22, 6)];

    private static readonly Vector2[] s_portrait = [new(0, 0), new(-30, 0), new(30, 0), new(0, 34), new(0, -30)];

    private readonly LevelScreen _game = MapLoop.OnMap(furthest: 11);

    private static EpisodeScrollManager Scroll => EpisodeScreenManager.instance!.scroll;

    [Theory]
    [InlineData(720, 1280, 0)]
    [InlineData(720, 1280, 110)]
    [InlineData(1080, 2340, 0)]
    [InlineData(1280, 720, 0)]
    public void Nothing_covers_the_players_level_and_its_neighbours(int width, int height, float advert)
    {
        Open(width, height, left: 6, right: 3);
        _game.World.View.FooterHeight = advert;
        _game.World.Run(1);

        var covered = new List<string>();
        for (int level = 1; level <= UserProfile.TotalLevels; level += Stride)
        {
            Scroll.ShowLevel(level);
            var frame = EpisodeScreenManager.instance!.Get<EpisodeScreenFrameMove>()!;
            frame.SetPositionForFrame(level);
            if (!IsFree(frame.MovingObject.Find("Content")!, s_portrait))
                covered.Add($"{level}: frame");
            for (int other = Math.Max(level - 1, 1); other <= level + 1; other++)
            {
                if (Scroll.ButtonOf(other) is { } button && (other == level || IsInWindow(button)) && !IsFree(button, s_face))
                    covered.Add($"{level}: {other}");
            }
        }
        Assert.True(covered.Count == 0, $"{covered.Count}: {string.Join(", ", covered)}");
    }

    [Theory]
    [InlineData(1280, 720, 210)]
    [InlineData(1280, 720, 4905)]
    [InlineData(720, 1280, 2)]
    [InlineData(720, 1280, 210)]
    [InlineData(720, 1280, 4908)]
    [InlineData(720, 1280, 2100)]
    public void The_map_rests_where_nothing_cuts_a_number(int width, int height, int level)
    {
        Open(width, height, left: 3, right: 2);

        Scroll.ShowLevel(level);

        Assert.DoesNotContain(Enumerable.Range(level - 5, 11).Select(Scroll.ButtonOf), button
            => button is not null && IsInWindow(button) && !IsFree(button, s_number) && s_face.Any(point => IsFree(button, [point])));
    }

    private void Open(int width, int height, int left, int right)
    {
        foreach (var (side, count) in new[] { (MapSide.Left, left), (MapSide.Right, right) })
            MapEvents.Current.SideButtons.AddRange(Enumerable.Range(1, count).Select(number => new SideButton(side, $"btn-{side}-{number}", "Parts/Map/SideButton")));
        _game.World.View.WindowSize = new Vector2(width, height);
        _game.World.Run(4);
    }

    private bool IsInWindow(SceneObject thing) => _game.World.View.ToPixel(thing.Position).Y is var y && y > 0 && y < _game.World.View.WindowSize.Y;

    private bool IsFree(SceneObject thing, Vector2[] points) => Array.TrueForAll(points, point =>
        _game.World.Pointer.ObjectAt(_game.World.View.ToPixel(thing.ToWorld(new Vector3(point, 0)))) is var seen && (seen is null || seen.GetAbove<EpisodeScrollManager>() is not null));
}
