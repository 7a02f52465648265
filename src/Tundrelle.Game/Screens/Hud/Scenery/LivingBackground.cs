using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;
using Tundrelle.Game.Ui.Layout;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>
/// Brings the level's background to life: lanterns sway, boats drift. A part rests out of view, under a window, behind the board,
/// and in the board's gaps, where it would draw the eye from the candies.
/// </summary>
public sealed class LivingBackground : Decoration, IEveryTick
{
    /// <summary>The templates of what moves in a background.</summary>
    public const string Folder = "Parts/Hud/Backgrounds/";

    private BackgroundPart[] _parts = [];
    private LitPictures _pictures = new();
    private SceneObject? _scene;
    private string _shown = "";
    private float _time;

    /// <summary>Falls on its pictures.</summary>
    public Tint Light
    {
        get;
        set
        {
            field = value;
            _pictures.Light(_ => value);
        }
    } = Tint.White;

    /// <summary>The name of the background's picture. The template of the same name in <see cref="Folder"/> holds what moves in it.</summary>
    public string Background
    {
        get;
        set
        {
            field = value;
            if (IsRunning)
                Build();
        }
    } = "";

    /// <summary>The corners of the room that the landmark of a map takes, in the world; null if there is none.</summary>
    public (Vector2 Least, Vector2 Most)? Landmark { get; set; }

    /// <summary>Shows its <see cref="NearGround"/>.</summary>
    public bool HasNearGround
    {
        get;
        set
        {
            field = value;
            ShowNearGround();
        }
    } = true;

    public void Tick()
    {
        bool isOpen = StackManager.instance.PeekScreenName() == "GamePlay";
        if (isOpen)
            _time += World.Delta;
        if (!World.IsCalmStep)
            return;
        var board = GamePlay.instance;
        foreach (var part in _parts)
        {
            if (part.StandsClear || part.GivesWay || part.IsRightOfBoard)
                part.KeepClearOf(board, Landmark);
        }
        if (!isOpen)
            return;
        foreach (var part in _parts)
        {
            if (IsSeen(part.HomeInWorld, board))
                part.Pose(_time);
            else
                part.Rest();
        }
    }

    protected override void OnEnable() => Build();

    private void Build()
    {
        if (_shown == Background)
            return;
        _shown = Background;
        _scene?.Destroy();
        _scene = World.Spawn(Folder + Background, Object);
        _scene.SetLayerBelow(Object.Layer);
        ShowNearGround();
        _parts = [.. _scene.GetAllBelow<BackgroundPart>()];
        _pictures = new LitPictures(_scene);
        _pictures.Light(_ => Light);
        foreach (var part in _parts)
            part.Pose(_time);
    }

    private void ShowNearGround() => _scene?.GetBelow<NearGround>(true)?.Object.Active = HasNearGround;

    private bool IsSeen(Vector3 place, GamePlay? board)
    {
        var view = World.View;
        return Math.Abs(place.Y) < view.HalfHeight
            && Math.Abs(place.X) < view.HalfWidth
            && board?.CellAt(place) is null;
    }
}
