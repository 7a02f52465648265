using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Screens.Hud.Goals;
using Tundrelle.Game.Screens.Hud.Powers;
using Tundrelle.Game.Tutorials.Scripts;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Tutorials.View;

/// <summary>What a step does to the HUD and the board's frame, and undoes: raised parts, pulses, the taught power alone on its bar.</summary>
internal sealed class HudAccents : Component, IEveryTick
{
    /// <summary>In front of the veil and behind the box and the hand.</summary>
    private const int RaisedOrder = 2;

    private const float PulseScale = 1.3f;
    private const float PulseSeconds = 1;

    private readonly List<SceneObject> _raised = [];
    private readonly List<SceneObject> _marks = [];
    private readonly List<Action> _undo = [];

    /// <summary>The powers beside the pressed one. They come back a step later: on a bar still sliding out they would push it aside.</summary>
    private readonly List<PowerButton> _otherPowers = [];

    /// <summary>The scale of each pulsing object at rest, and the one that the pulse gave it last.</summary>
    private readonly Dictionary<SceneObject, (Vector3 AtRest, Vector3 Given)> _pulses = [];

    private double _since;

    private static GamePlayUI Hud => GamePlayUI.instance;

    private static PowerPanel Bar => Hud.PowerPanelBottom!;

    /// <summary>Null while the power is locked or not on the bar, and in a video recording, which hides the bar.</summary>
    public static SceneObject? ButtonOf(int powerId)
        => GamePlayUI.isVideoRecordEnabled ? null : Bar.powersList.Find(button => button.Id == powerId)?.Object.GetBelow<Button>()?.Object;

    public void Show(LessonStep step)
    {
        _since = World.Time;
        foreach (var thing in step.HudShown.SelectMany(Find))
            Raise(thing);
        foreach (var thing in step.HudPulsed.SelectMany(Find))
        {
            Raise(thing);
            _pulses[thing] = (thing.LocalScale, thing.LocalScale);
            if (thing.Get<ObjectiveSlot>() is not null)
                ParticleSpawner.ParticlePool.Spawn("mole_object-shine", Object, thing.Position);
        }
        // The speech box shows the girl, so the HUD hides its own.
        if (step is { Text: not null, Card: null } && Hud.Object.FindBelow("Girl")?.GetOrAdd<OpacityGroup>() is { } girl)
        {
            girl.Alpha = 0;
            _undo.Add(() => girl.Alpha = 1);
        }
    }

    /// <summary>Brightens exits, teleports and the like, which lie on the board's frame.</summary>
    public void ShowMarks(GamePlay board, IReadOnlyList<string> names)
    {
        _marks.AddRange(board.Cells.SelectMany(static cell => cell._Block.Children).Where(IsMark));
        _marks.ForEach(PutInFront);

        bool IsMark(SceneObject thing) => names.Any(name => thing.Name.StartsWith(name, StringComparison.Ordinal));
    }

    /// <summary>The bright things on the board's frame, each about as large as a cell.</summary>
    public IReadOnlyList<SceneObject> Marks => _marks;

    /// <summary>What the box must not hide. A speech box also leaves the goals and the stars free.</summary>
    public IEnumerable<SceneObject> KeptInView(LessonStep step)
    {
        SceneObject?[] panels = step.Card is null ? [Hud.GoalPanel, Hud.Object.GetBelow<StarPanel>()?.Object] : [];
        return _raised.Concat(panels.OfType<SceneObject>()).Where(static thing => thing.IsActiveInScene);
    }

    public void Clear()
    {
        foreach (var (thing, scale) in _pulses)
            thing.Live()?.LocalScale = scale.AtRest;
        ShowOtherPowers();
        foreach (var undo in _undo)
            undo();
        _pulses.Clear();
        _raised.Clear();
        _marks.Clear();
        _undo.Clear();
    }

    public void Tick()
    {
        if (_pulses.Count == 0)
            return;
        float swell = float.Lerp(1, PulseScale, (1 - MathF.Cos((float)(World.Time - _since) * MathF.PI / PulseSeconds)) / 2);
        foreach (var (thing, scale) in _pulses.Where(static pulse => !pulse.Key.IsDestroyed).ToList())
        {
            // A change of orientation changes the object's scale at rest.
            var rest = thing.LocalScale == scale.Given ? scale.AtRest : thing.LocalScale;
            thing.LocalScale = rest * swell;
            _pulses[thing] = (rest, thing.LocalScale);
        }
    }

    protected override void OnDisable() => ShowOtherPowers();

    /// <summary>The HUD's object of that name, or with "/*" its active children.</summary>
    private IEnumerable<SceneObject> Find(string name)
    {
        bool meansChildren = name.EndsWith("/*", StringComparison.Ordinal);
        if (Hud.Object.FindBelow(meansChildren ? name[..^2] : name) is { } found)
            return meansChildren ? found.Children.Where(static child => child.Active) : [found];
        World.Log.Warn($"a lesson names '{name}', which the HUD does not have");
        return [];
    }

    private void Raise(SceneObject thing)
    {
        _raised.Add(thing);
        PutInFront(thing);
    }

    private void PutInFront(SceneObject thing)
    {
        var order = thing.Add<OwnOrder>();
        order.Order = RaisedOrder;
        _undo.Add(() => order.Live()?.Destroy());
    }

    public void ShowPowerAlone(int powerId)
    {
        var others = Bar.powersList.FindAll(button => button.Id != powerId);
        others.ForEach(static button => button.Object.Active = false);
        Raise(Bar.Row!);
        Hud.ShowPowerPanel();
        _undo.Add(() =>
        {
            _otherPowers.AddRange(others);
            Hud.HidePowerPanel();
        });
    }

    private void ShowOtherPowers()
    {
        _otherPowers.ForEach(static button => button.Live()?.Object.Active = true);
        _otherPowers.Clear();
    }
}
