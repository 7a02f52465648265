using Tundrelle.Engine.Input;
using Tundrelle.Game.Editor.Controls;
using Tundrelle.Game.Editor.Files;
using Tundrelle.Game.Editor.Grid;
using Tundrelle.Game.Editor.Model;
using Tundrelle.Game.Editor.Shell;
using Tundrelle.Game.Editor.Windows;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Services;

namespace Tundrelle.Game.Editor;

/// <summary>The level editor, a scene of its own: one level, its grid, and one window at a time beside it.</summary>
public sealed partial class GameEditor : GuiScreen, IEveryTick
{
    public const string SceneName = "GameEditor";

    private static readonly Type[] s_windowTypes =
        [.. typeof(EditorWindow).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(EditorWindow)) && !type.IsAbstract)];

    private readonly List<EditorWindow> _trail = [];
    private (LevelDraft? Draft, int Revision, Review Review) _reviewed;
    private (LevelDraft? Draft, int Revision, EditorWindow Window) _shown;
    private Palette? _palette;
    private CellPosition? _dragged;
    private bool? _wasWide;

    private sealed class Shared
    {
        public LevelFolder Folder = LevelFolder.Local;
        public bool IsPlayWanted;
    }

    /// <inheritdoc cref="GameMode.withCreator"/>
    public static bool withCreator { get => GameMode.withCreator; set => GameMode.withCreator = value; }

    /// <summary>The editor was left by "Play", and the menu has not yet started the level.</summary>
    internal static bool IsPlayWanted { get => World.Current.Shared<Shared>().IsPlayWanted; set => World.Current.Shared<Shared>().IsPlayWanted = value; }

    /// <inheritdoc cref="GameMode.enableSortFlow"/>
    public static bool enableSortFlow { get => GameMode.enableSortFlow; set => GameMode.enableSortFlow = value; }

    /// <summary>Where levels are loaded from; it outlives the scene.</summary>
    public static LevelFolder Folder { get => World.Current.Shared<Shared>().Folder; set => World.Current.Shared<Shared>().Folder = value; }

    public LevelDraft Draft { get; private set; } = new(LevelDraft.Empty);

    public EditorGrid Grid { get; private set; } = null!;

    public VersionGate Gate { get; private set; } = null!;

    /// <summary>All windows, in the order of their buttons.</summary>
    public IReadOnlyList<EditorWindow> Windows { get; private set; } = [];

    /// <summary>The windows that lead from a tab to the open one, which is the last.</summary>
    public IReadOnlyList<EditorWindow> Trail => _trail;

    public EditorWindow Window => _trail[^1];

    /// <summary>The level's problems and the file that a save would write.</summary>
    public Review Review
    {
        get
        {
            if (_reviewed.Draft != Draft || _reviewed.Revision != Draft.Revision)
                _reviewed = (Draft, Draft.Revision, Review.Of(Draft, Windows));
            return _reviewed.Review;
        }
    }

    /// <summary>The cell under the pointer, unless a dialog is in the way.</summary>
    public CellPosition? Pointed => IsBusy ? null : Grid.CellAt(World.Input.Position);

    private bool IsBusy => Question is not null || !Gate.isCreatorUpdated;

    /// <summary>Leaves the present scene and edits a level.</summary>
    public static void Open(LevelName name)
    {
        LevelName.Chosen = name;
        World.Current.LoadScene(SceneName);
    }

    /// <summary>Edits the level's local file or, without one, the shipped level.</summary>
    public static void OpenLocalOrShipped(LevelName name)
    {
        Folder = LevelFolder.LocalOrResource;
        Open(name);
    }

    /// <summary>Escape gives a dialog's last answer, which changes nothing.</summary>
    public void Tick()
    {
        if (Question is { } question && World.Input.WasPressed(Key.Escape))
            Give(question.Answers[^1]);
    }

    public IEnumerable<EditorWindow> OpenedFrom(string title) => Windows.Where(window => window.OpenedFrom.Contains(title));

    /// <summary>Opens a window: from the present one if that has a button to it, else by way of the first window that has one.</summary>
    public void Show(string title)
    {
        var window = Windows.First(window => window.Title == title);
        string[] openers = [.. window.OpenedFrom.Where(opener => opener != Titles.Main && Windows.Any(other => other.Title == opener))];
        if (_trail.IndexOf(window) is >= 0 and var place)
            _trail.RemoveRange(place, _trail.Count - place);
        else if (openers.Length == 0)
            _trail.Clear();
        else if (!openers.Contains(Window.Title))
            Show(openers[0]);
        _trail.Add(window);
        if (_trail[0].Palette is { } palette && palette != _palette)
        {
            DropChoice();
            _palette = palette;
        }
    }

    /// <summary>Replaces the level with an empty one. A few settings that have no effect by themselves stay.</summary>
    public void ResetLevel()
    {
        var (before, empty) = (Draft.Level, LevelDraft.Empty);
        Draft.Reset(empty with
        {
            Author = before.Author,
            Objectives = empty.Objectives with { TargetScore = SaveDefaults.UsualScore, SpecialObjects = before.Objectives.SpecialObjects },
            Bosses = new() { Mole = new() { Health = before.Bosses.Mole.Health }, Yeti = new() { Health = before.Bosses.Yeti.Health } },
            Prizes = new() { MegaBlastDirections = before.Prizes.MegaBlastDirections, PositiveBug = before.Prizes.PositiveBug, Counts = before.Prizes.Counts },
        }, spared: Windows.Where(static window => window.OutlastsReset).Select(static window => $"{window.Title}/"));
        Folder = Folder.localPath ? Folder : LevelFolder.Local;
        foreach (var window in Windows)
            window.OnReset(before);
        DropChoice();
    }

    protected override void OnCreate()
    {
        (Grid, Gate) = (new EditorGrid(Object), new VersionGate(this));
        Windows = [.. s_windowTypes.Select(MakeWindow).OrderBy(static window => window.Order).ThenBy(static window => window.Title, StringComparer.Ordinal)];
        Show(Titles.Main);
        LoadLevel(LevelName.Chosen);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        (_wasWide, World.View.StaysWide) = (World.View.StaysWide, true);
        World.Input.Down += OnTouchDownEvent;
        World.Input.Drag += OnDrag;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        World.View.StaysWide = _wasWide;
        World.Input.Down -= OnTouchDownEvent;
        World.Input.Drag -= OnDrag;
    }

    protected override void Draw(Gui gui)
    {
        var frame = new EditorFrame(this, gui);
        if (Gate.isCreatorUpdated)
            frame.DrawPanels();
        if (Question is { } question)
            frame.DrawQuestion(question);
        else if (!Gate.isCreatorUpdated)
            Gate.UpdateCreator(gui);
        if (_shown != (Draft, Draft.Revision, Window))
            Grid.Show(Draft.Level, Window.Mark);
        _shown = (Draft, Draft.Revision, Window);
        Grid.Fit(gui, frame.GridArea);
        Grid.Point(Pointed);
    }

    /// <summary>Drops what was chosen for painting: nothing is painted until the next choice. Only the palette that was open last has one.</summary>
    private void DropChoice() => _palette?.Chosen = null;

    private EditorWindow MakeWindow(Type type)
    {
        var window = (EditorWindow)Activator.CreateInstance(type)!;
        window.Editor = this;
        return window;
    }

    private void OnTouchDownEvent(Vector2 pixel)
    {
        _dragged = Pointed;
        if (_dragged is { } cell && Draft.Level.Grid.Contains(cell))
            Window.Press(cell);
    }

    /// <summary>Paints every cell along a drag that began on the grid.</summary>
    private void OnDrag(Vector2 pixel, Vector2 way)
    {
        const float stride = 8;
        for (float back = way.Length(); back > -stride && _dragged is not null && !IsBusy; back -= stride)
        {
            if (Grid.CellAt(pixel - Vector2.Normalize(way) * Math.Max(0, back)) is not { } cell || cell == _dragged)
                continue;
            _dragged = cell;
            Window.Drag(cell);
        }
    }
}
