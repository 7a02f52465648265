using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Animation;

/// <summary>
/// Plays the clips of a sheet's states and changes state according to its inputs. It returns to the first state whenever it is
/// enabled.
/// </summary>
public sealed class StateMachine : Component, IAnimated, IClipStage
{
    /// <summary>Limits the transitions in one step, to stop endless cycles.</summary>
    private const int MostTransitions = 16;

    private readonly Playback _playback;
    private readonly HashSet<string> _triggers = new(StringComparer.Ordinal);
    private readonly Dictionary<string, float> _numbers = new(StringComparer.Ordinal);
    private ObjectPose? _pose;
    private bool _asked;
    private bool _ended;

    public StateMachine() => _playback = new Playback(this, this);

    /// <summary>The sheet that defines the states. Setting another one restarts the machine.</summary>
    public ClipSheet? Controller
    {
        get;
        set
        {
            field = value;
            if (IsRunning)
                Begin();
        }
    }

    /// <summary>0 freezes the clip; transitions still react to inputs.</summary>
    public float Speed
    {
        get;
        set
        {
            field = value;
            _playback.Speed = value * (Current?.Speed ?? 1);
        }
    } = 1;

    /// <summary>The state that it is in, or null while it does not run.</summary>
    public MachineState? Current { get; private set; }

    /// <summary>How far the state's clip has come, from 0 to 1.</summary>
    public float Progress => Current?.Clip is { Seconds: > 0 } clip ? _playback.Time / clip.Seconds : 1;

    bool IAnimated.IsAwake => IsRunning && _asked;

    bool IAnimated.IsListed { get; set; }

    /// <summary>Sets a trigger, which the first transition that uses it consumes.</summary>
    public void SetTrigger(string name)
    {
        if (IsRunning && _triggers.Add(name))
            Ask();
    }

    public void ResetTrigger(string name) => _triggers.Remove(name);

    public void SetFlag(string name, bool value) => SetNumber(name, value ? 1 : 0);

    public void SetNumber(string name, float value)
    {
        _numbers[name] = value;
        Ask();
    }

    public float Number(string name) => _numbers.GetValueOrDefault(name);

    /// <summary>Enters a state at once, ignoring the transitions.</summary>
    /// <param name="progress">Where its clip begins, from 0 to 1.</param>
    public void Play(string state, float progress = 0)
    {
        if (Controller?.FindState(state) is not { } found)
            World.Log.Warn($"{this}: there is no state '{state}'.");
        else if (IsRunning)
            Go(found, progress);
    }

    protected override void OnEnable() => Begin();

    protected override void OnDisable()
    {
        _playback.Stop();
        _triggers.Clear();
        Current = null;
    }

    void IAnimated.Advance(float step) => Decide();

    void IClipStage.Show(Clip clip, float time, bool isLast) => _pose!.Show(clip, time, isLast);

    void IClipStage.Ended(Clip clip)
    {
        _ended = true;
        Decide();
        // A looping clip counts as ended for one check only.
        _ended &= !_playback.IsPlaying;
    }

    private void Begin()
    {
        if (Controller?.FirstState is { } first)
            Go(first, 0);
    }

    private void Go(MachineState state, float progress)
    {
        Enter(state, progress);
        Ask();
    }

    private void Ask()
    {
        _asked = true;
        if (IsRunning)
            World.Clips.Wake(this);
    }

    private void Decide()
    {
        _asked = false;
        for (int i = 0; i < MostTransitions; i++)
        {
            if (OpenTransition() is not { } transition)
                return;
            foreach (var condition in transition.Conditions)
                _triggers.Remove(condition.Input);
            Enter(transition.To, 0);
        }
    }

    private Transition? OpenTransition() => Current is null ? null
        : FirstOpen(Current.Transitions) ?? (Controller is null ? null : FirstOpen(Controller.FromAnywhere));

    private Transition? FirstOpen(List<Transition> transitions)
    {
        foreach (var transition in transitions)
        {
            if (IsOpen(transition))
                return transition;
        }
        return null;
    }

    private bool IsOpen(Transition transition)
    {
        if (transition.AtEnd && !_ended)
            return false;
        foreach (var condition in transition.Conditions)
        {
            if (!Holds(condition))
                return false;
        }
        return true;
    }

    private bool Holds(in MachineCondition condition)
    {
        float number = Number(condition.Input);
        return condition.Sign switch
        {
            '<' => number < condition.Number,
            '>' => number > condition.Number,
            '=' => number == condition.Number,
            '!' => number == 0 && !_triggers.Contains(condition.Input),
            _ => number != 0 || _triggers.Contains(condition.Input),
        };
    }

    private void Enter(MachineState state, float progress)
    {
        if (Current is { } left)
            Tell(left, static (behaviour, machine, state) => behaviour.StateLeft(machine, state));
        Current = state;
        _ended = state.Clip is null;
        _playback.Speed = Speed * state.Speed;
        if (state.Clip is { } clip)
        {
            (_pose ??= new ObjectPose(Object)).Take(clip);
            _playback.Start(clip, clip.Loops, progress * clip.Seconds);
        }
        else
        {
            _playback.Stop();
        }
        Tell(state, static (behaviour, machine, state) => behaviour.StateEntered(machine, state));
    }

    private void Tell(MachineState state, Action<IStateBehaviour, StateMachine, MachineState> tell)
    {
        for (int i = 0; i < Object.Components.Count; i++)
        {
            if (Object.Components[i] is IStateBehaviour behaviour)
                tell(behaviour, this, state);
        }
    }
}
