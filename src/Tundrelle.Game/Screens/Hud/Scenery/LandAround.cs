using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Screens.Map.Lands;
using Tundrelle.Game.Screens.Map.Lands.Scenery;

namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>
/// Puts the land of the map in front of the backdrop: the terrace on which the map shows the level and, where the board leaves
/// most room, the landmark, which is nearer in each level. Its units are those of the backdrop's picture, from its middle.
/// </summary>
public sealed class LandAround : Decoration, IEveryTick
{
    /// <summary>Upright, the far end of the terrace and the edge of its cliff are this far above the counter.</summary>
    private const float UprightShore = 122, UprightCliff = 37;

    // In wide windows, places on the stand: the terrace lies behind the girl, and right of her sign, where a cat may sit, there is room.
    private const float WideShore = -50, WideCliff = -130, GirlsGround = -92, ShelfFoot = 40, SignEnd = 212, StandEnd = 270;

    private Land? _land;
    private int _step;
    private Backdrop _backdrop = Backdrop.Snowland;
    private Tint _light;
    private (GamePlay, Vector2, float, float, float, float, bool) _fittedTo;

    /// <summary>Holds the board, in the middle of its room.</summary>
    public SceneObject BoardPlace { get; set; } = null!;

    /// <summary>The part of the window that the HUD leaves to the board.</summary>
    public SceneObject Room { get; set; } = null!;

    /// <summary>The stand with the HUD's wall and the girl.</summary>
    public SceneObject Stand { get; set; } = null!;

    /// <summary>Active in levels with a boss, who takes the landmark's room.</summary>
    public SceneObject BossStage { get; set; } = null!;

    /// <summary>The light of lamps and windows, which is added over the land.</summary>
    public PictureGroup Lights { get; set; } = null!;

    /// <summary>What moves behind the land.</summary>
    public LivingBackground? Life { get; set; }

    private PictureGroup Group => field ??= Get<PictureGroup>()!;

    /// <param name="step">The place of the level in its episode, from 0.</param>
    /// <param name="light">That of the map's look at the hour of the level.</param>
    internal void Show(Land land, int step, Backdrop backdrop, Tint light)
        => (_land, _step, _backdrop, _light, _fittedTo) = (land, step, backdrop, light, default);

    public void Hide()
    {
        (_land, Group.Pictures, Lights.Pictures) = (null, [], []);
        Life?.Landmark = null;
    }

    void IEveryTick.Tick()
    {
        if (_land is null || GamePlay.instance is not { TotalRowCount: > 0 } board)
            return;
        // Not the places, which tremble when something explodes.
        var fit = (board, Room.Rect!.Size, BoardPlace.WorldScale.X, Object.WorldScale.X, World.View.HalfWidth, World.View.HalfHeight, BossStage.Active);
        if (fit == _fittedTo)
            return;
        _fittedTo = fit;
        Paint(_land, board);
    }

    private void Paint(Land land, GamePlay board)
    {
        var pictures = World.Content.Pictures;
        var outlook = LookOut();
        var skyline = new Skyline(board, Here(BoardPlace.Position), GamePlay.ObjectBaseScale * (Here(BoardPlace, 100, 0) - Here(BoardPlace.Position)).X);
        var lit = land.Look with { Light = _light * _backdrop.Light };
        var (field, shore, ground, landmark) = (In(lit.Light), In(_light * _backdrop.Shore), In(lit.Light), In(lit.LandmarkLight));
        var lights = new Collage(pictures, land.Look);
        new Foreground(land, _step, outlook, skyline).Paint(field, shore, ground, lights, pictures);
        Life?.Landmark = null;
        if (!BossStage.Active)
        {
            var place = new LandmarkPlace(land, _step, outlook, skyline, pictures);
            place.Paint(landmark, lights);
            Life?.Landmark = place.Room is var (from, to) ? (InWorld(from), InWorld(to)) : null;
        }
        Lights.Pictures = lights.ToArray();
        Group.Pictures = [.. field.ToArray(), .. shore.ToArray(), .. ground.ToArray(), .. landmark.ToArray()];

        Collage In(Tint light) => new(pictures, land.Look with { Light = light, Air = light });
    }

    private Outlook LookOut()
    {
        var view = World.View;
        var (least, most) = (Here(new(-view.HalfWidth, -view.HalfHeight, 0)), Here(new(view.HalfWidth, view.HalfHeight, 0)));
        if (view.IsLandscape)
        {
            return new Outlook(least, most, Here(Stand, 0, WideShore).Y, Here(Stand, 0, WideCliff).Y, Here(Stand, StandEnd, 0).X, most.Y)
            {
                BesideGirl = (Here(Stand, SignEnd, GirlsGround), Here(Stand, 0, ShelfFoot).Y),
            };
        }
        var room = Room.Rect!;
        float counter = Here(Room, 0, room.Min.Y).Y;
        return new Outlook(least, most, counter + UprightShore, counter + UprightCliff, least.X, Here(Room, 0, room.Max.Y).Y) { HasBossLeft = room.OffsetMin.X > 0 };
    }

    private Vector2 InWorld(Vector2 place) => Object.ToWorld(new Vector3(place, 0)).AsVector2();

    private Vector2 Here(SceneObject thing, float x, float y) => Here(thing.ToWorld(new Vector3(x, y, 0)));

    private Vector2 Here(Vector3 place) => Object.ToLocal(place).AsVector2();
}
