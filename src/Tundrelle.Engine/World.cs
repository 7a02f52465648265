using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Diagnostics;
using Tundrelle.Engine.Input;
using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Routines;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Storage;
using Tundrelle.Engine.Tweens;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine;

/// <summary>
/// One running game: its scene, clock, chance, preferences and files. Worlds share nothing that changes,
/// so many of them run side by side, each on one thread.
/// </summary>
public sealed partial class World
{
    public const float StepSeconds = 1f / 60;

    private const int StepsPerCalmOne = 4;

    private static readonly DateTime s_firstDay = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    [ThreadStatic] private static World? s_current;

    public World(WorldOptions? options = null)
    {
        options ??= new WorldOptions();
        s_current = this;
        Options = options;
        Rules = new Chance(options.Seed);
        Looks = new Chance(options.Seed ^ 0x5DEECE66D);
        Store = options.Store ?? new MemoryStore();
        Saves = new SaveQueue(Store);
        Preferences = new Preferences(Store, Saves, Log);
        Inbox = new Inbox(options.Seed ^ 0x2545F4914F6CDD1D, Log) { WaitsForWorkers = options.WaitsForWorkers };
        Web = new Web(this);
        Clipboard = options.Clipboard ?? new MemoryClipboard();
        Removals = new Removals(this);
        Tweens = new TweenRunner(this);
        Clips = new ClipRunner(this);
        Sounds = new SoundDesk(this, options.SoundOutput);
        View = new View(options.WindowSize);
        DrawOrder = new DrawOrder(this);
        Pointer = new UiPointer(this);
        Keyboard = new UiKeyboard(this);
        Root = new SceneObject(this, "Scene");
    }

    /// <summary>The world whose step runs on this thread, or the last one made or entered here.</summary>
    public static World Current => s_current ?? throw new InvalidOperationException("No world runs on this thread.");

    public WorldOptions Options { get; }

    /// <summary>The root of the scene.</summary>
    public SceneObject Root { get; }

    /// <summary>The random generator for game rules. Recorded games depend on it.</summary>
    public Chance Rules { get; }

    /// <summary>The random generator for visuals and sound only.</summary>
    public Chance Looks { get; }

    public GameLog Log { get; } = new();

    public IStore Store { get; }

    public SaveQueue Saves { get; }

    public Preferences Preferences { get; }

    /// <summary>Where answers from outside wait for their step.</summary>
    public Inbox Inbox { get; }

    public Web Web { get; }

    public IClipboard Clipboard { get; }

    /// <summary>What the game ships with: files, pictures, sounds.</summary>
    public GameContent Content => Options.Content;

    public TweenRunner Tweens { get; }

    public SoundDesk Sounds { get; }

    public GestureDispatcher Input { get; } = new();

    /// <summary>The window and what it shows of the scene.</summary>
    public View View { get; }

    /// <summary>Routes pointer input to buttons, controls and scroll views.</summary>
    public UiPointer Pointer { get; }

    /// <summary>Tracks the focused control and sends it keys and typed text.</summary>
    public UiKeyboard Keyboard { get; }

    /// <summary>Sorts the visuals for drawing and hit tests.</summary>
    public DrawOrder DrawOrder { get; }

    /// <summary>Game time in seconds since the world began; it follows <see cref="TimeScale"/>.</summary>
    public double Time => Schedule.Time;

    /// <summary>Unscaled time in seconds since the world began.</summary>
    public double RealTime => Schedule.RealTime;

    /// <summary>Date and time of the outside world, in universal time.</summary>
    public DateTime UtcNow => Options.Clock?.Invoke() ?? s_firstDay.AddSeconds(RealTime);

    public float TimeScale { get; set; } = 1;

    /// <summary>How much game time this step covers.</summary>
    public float Delta { get; private set; }

    public long Frame { get; private set; }

    /// <summary>
    /// Calm motions, such as breathing and glitter, change only in these steps, 15 a second, so an idle screen is drawn no
    /// more often.
    /// </summary>
    public bool IsCalmStep => Frame % StepsPerCalmOne == 0;

    /// <summary>The world runs without a window, so decoration is disabled.</summary>
    public bool IsHeadless => Options.Headless;

    /// <summary>Nobody looks at the world or touches it; see <see cref="WorldOptions.RulesOnly"/>.</summary>
    public bool RulesOnly => Options.RulesOnly;

    internal Schedule Schedule { get; } = new();

    internal LayoutQueue Layout { get; } = new();

    internal ClipRunner Clips { get; }

    internal Lifecycle Lifecycle { get; } = new();

    internal Removals Removals { get; }

    /// <summary>Null only while the root itself is being constructed.</summary>
    internal SceneObject? RootOrNull => Root;

    /// <summary>Nothing will happen in the next step, unless a component acts in its tick.</summary>
    private bool IsQuiet => IsHeadless && Schedule.IsQuiet(StepSeconds * (double)TimeScale, StepSeconds) && Tweens.Count == 0 && Clips.IsQuiet
        && Lifecycle.IsQuiet && Removals.IsQuiet && Layout.IsQuiet && Inbox.IsEmpty && Input.IsQuiet && _nextScene is null;

    /// <summary>Set when the player quits; the host then ends the program.</summary>
    public bool WantsToEnd { get; set; }

    /// <summary>Asks the host to end this world and to start the game again in a new one, on the same store.</summary>
    public bool WantsToRestart { get; set; }

    /// <summary>Raised when the window gains (true) or loses (false) the focus.</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>Raised once, before the program ends. A listener may still let time pass.</summary>
    public event Action? Quitting;

    /// <summary>Raised after the world's last save.</summary>
    public event Action? Ended;

    /// <summary>Makes this the current world of the thread; needed only outside a step.</summary>
    public World Enter() => s_current = this;

    /// <summary>Lets 1/60 s pass.</summary>
    public void Step()
    {
        s_current = this;
        Frame++;
        View.Advance();
        Delta = StepSeconds * TimeScale;
        Schedule.Advance(StepSeconds * (double)TimeScale, StepSeconds);
        Input.Dispatch(Log);
        Inbox.Deliver();
        Lifecycle.Run(this);
        Schedule.RunDue();
        Tweens.Advance(Delta, StepSeconds);
        Clips.Run(Delta);
        Removals.Run();
        Layout.Run();
        Schedule.RunEndOfFrame();
        ChangeScene();
        Sounds.Run();
        Saves.Commit();
    }

    /// <summary>Lets that much unscaled time pass.</summary>
    public void Run(double seconds)
    {
        for (long steps = (long)Math.Round(seconds / StepSeconds); steps > 0; steps--)
            Step();
    }

    /// <summary>Steps until the condition holds; false if it does not within the given time.</summary>
    public bool RunUntil(Func<bool> condition, double atMostSeconds = 60)
    {
        for (long steps = (long)Math.Round(atMostSeconds / StepSeconds); steps > 0; steps--)
        {
            if (condition())
                return true;
            Step();
        }
        return condition();
    }

    /// <summary>
    /// Like <see cref="RunUntil"/>, but much faster in a world without a window: steps in which nothing is due are skipped. The world's
    /// ticking components must react to what others do, not to time.
    /// </summary>
    public bool LeapUntil(Func<bool> condition, double atMostSeconds = 60)
    {
        // The first quiet step is never skipped: in it the components see what the last one has changed.
        bool wasQuiet = false;
        for (long steps = (long)Math.Round(atMostSeconds / StepSeconds); steps > 0; steps--)
        {
            if (condition())
                return true;
            for (; wasQuiet && steps > 1 && IsQuiet; steps--)
            {
                Frame++;
                Schedule.Advance(StepSeconds * (double)TimeScale, StepSeconds);
            }
            wasQuiet = IsQuiet;
            Step();
        }
        return condition();
    }

    public void SetFocus(bool focused) => FocusChanged?.Invoke(focused);

    /// <summary>Tells the game that the program is ending, and writes all saves to the disk.</summary>
    public void Quit()
    {
        s_current = this;
        RaiseToAll(Quitting);
        Saves.Commit();
        Store.Flush();
        RaiseToAll(Ended);
        Store.Flush();
    }

    /// <summary>The first active object of that name anywhere in the scene.</summary>
    public SceneObject? Find(string name) => Root.FindBelow(name, alsoInactive: false);

    /// <summary>The first component of that type on an active object.</summary>
    public T? FindComponent<T>() where T : Component
    {
        foreach (var component in Lifecycle.OfType(typeof(T)))
        {
            if (component.Object.IsActiveInScene)
                return (T)component;
        }
        return null;
    }

    /// <summary>Calls every listener, even after one has failed: the next may have something to save.</summary>
    private void RaiseToAll(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener();
            }
            catch (Exception error)
            {
                Log.Error("the end of the game", error);
            }
        }
    }

    /// <summary>Runs a component's callback; an exception is logged with the object's path and swallowed.</summary>
    internal void Guard(Component component, Action<Component> callback)
    {
        try
        {
            callback(component);
        }
        catch (Exception error)
        {
            Log.Error(component.ToString(), error);
        }
    }
}
