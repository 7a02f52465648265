using System.Diagnostics;
using System.Numerics;
using Microsoft.Xna.Framework.Graphics;
using Microsoft.Xna.Framework.Input;
using Tundrelle.Desktop.Bench;
using Tundrelle.Desktop.Drawing;
using Tundrelle.Desktop.Gallery;
using Tundrelle.Desktop.Outside;
using Tundrelle.Engine;
using Tundrelle.Game.Editor.Controls;
using ExitingEventArgs = Microsoft.Xna.Framework.ExitingEventArgs;
using GameTime = Microsoft.Xna.Framework.GameTime;
using GraphicsDeviceManager = Microsoft.Xna.Framework.GraphicsDeviceManager;

namespace Tundrelle.Desktop.Window;

/// <summary>
/// The window: steps the world, draws it when it has changed, and passes on the player's input.
/// </summary>
internal sealed class GameWindow : Microsoft.Xna.Framework.Game
{
    // The window's place is noted about once a second, since a maximized one no longer shows what it goes back to.
    private const int UpdatesPerPlace = 60;

    // Without the focus the program wakes this often, and redraws the window every two seconds.
    private const int RestMilliseconds = 50;
    private const int RestsPerFrame = 2000 / RestMilliseconds;

    private readonly Options _options;
    private readonly GameSetup _setup;
    private readonly GraphicsDeviceManager _graphics;
    private readonly StepClock _clock;
    private readonly FrameChoice _frames = new();
    private readonly Stopwatch _watch = new();
    private readonly EndSignals _endSignals = new();
    private readonly Task<World> _game;
    private World _world = null!;
    private Painter _painter = null!;
    private PlayerInput _input = null!;
    private Captures _captures = null!;
    private WindowReplay? _replay;
    private WindowPlace _place;
    private Microsoft.Xna.Framework.Rectangle _caret;
    private int _updates;
    private int _rests;
    private bool _mustShow = true;
    private bool _isGallerySaved;

    public GameWindow(Options options, GameSetup setup)
    {
        _options = options;
        _setup = setup;
        _clock = new StepClock(options.Speed);
        _place = WindowPlace.For(options, setup.Store);
        _game = setup.BeginGame(new Vector2(_place.Width, _place.Height));
        _graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = _place.Width,
            PreferredBackBufferHeight = _place.Height,
            PreferredDepthStencilFormat = DepthFormat.None,
            HardwareModeSwitch = false,
            IsFullScreen = _place.IsFullScreen,
            SynchronizeWithVerticalRetrace = !options.IsUnattended,
        };
        IsFixedTimeStep = false;
        IsMouseVisible = true;
        InactiveSleepTime = TimeSpan.Zero;
        Window.AllowUserResizing = true;
        Window.Title = "Tundrelle";
    }

    /// <summary>A replayed game differed from its recording.</summary>
    public bool HasFailed => _replay?.HasFailed == true;

    private Vector2 Size => new(GraphicsDevice.PresentationParameters.BackBufferWidth, GraphicsDevice.PresentationParameters.BackBufferHeight);

    protected override void Initialize()
    {
        base.Initialize();
        _painter = new Painter(GraphicsDevice, _setup.Fonts);
        GraphicsDevice.Present(); // some drivers learn the window's size only now and would crop the first frame
        _painter.MakeAhead(Size, _game);
        _world = _game.GetAwaiter().GetResult().Enter();
        _world.View.IsFullScreen = _graphics.IsFullScreen;
        _setup.PrepareLaterScreens(Size, _painter);
        _input = new PlayerInput(_world.Input);
        Fingers.Listen();
        X11Keys.Listen();
        Strokes.Listen();
        _captures = new Captures(_options, _painter);
        _replay = _options.Replay is { } recording ? new WindowReplay(_world, recording) : null;
        if (!_options.IsUnattended)
            Window.Position = new Microsoft.Xna.Framework.Point(_place.Left, _place.Top);
        if (_place is { IsMaximized: true, IsFullScreen: false })
            Sdl.MaximizeWindow(Window.Handle);
        Window.KeyDown += (_, pressed) => KeyPressed(pressed.Key);
        Window.KeyUp += (_, released) => _input.Release(released.Key);
        Sdl.SetWindowMinimumSize(Window.Handle, Math.Min(WindowPlace.SmallestSide, _place.Width), Math.Min(WindowPlace.SmallestSide, _place.Height));
        Window.ClientSizeChanged += (_, _) => _mustShow = true;
        _watch.Start();
    }

    protected override void Update(GameTime gameTime)
    {
        if (_options.Gallery is { } folder && !_isGallerySaved)
            SaveGallery(folder);
        if (_isGallerySaved || _endSignals.HasArrived)
        {
            SuppressDraw();
            Exit();
            return;
        }
        if (!IsActive && !_options.IsUnattended)
        {
            Rest();
            return;
        }
        WaitForStep();
        _world.View.WindowSize = Size;
        if (++_updates % UpdatesPerPlace == 0)
            _place = FindPlace();
        if (_input.Poll(Size))
            _frames.NoteTouch();
        PlaceCaret();
        PassGui();
        _setup.Sound.BeginWaiting();
        int steps = _clock.Advance(_watch.Elapsed.TotalSeconds);
        _watch.Restart();
        MakeSteps(steps);
        if (_world.View.IsFullScreen != _graphics.IsFullScreen)
            ToggleFullScreen();
        if (steps == 0 && !_mustShow || !PrepareFrame())
            SuppressDraw();
    }

    protected override void Draw(GameTime gameTime) => _painter.Show();

    protected override void EndDraw()
    {
        base.EndDraw();
        if (!_options.Bench)
            return;
        var timer = new FrameTimer(GraphicsDevice, _painter);
        SpeedBench.RunGame(timer, _world, new TourBench(timer, _setup, Size));
        SpeedBench.RunBoard(timer, _setup.NewStage(Size));
        Exit();
    }

    protected override void OnActivated(object sender, EventArgs args) => Attend(true);

    protected override void OnDeactivated(object sender, EventArgs args) => Attend(false);

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        args.Cancel = !_options.IsUnattended && !_endSignals.HasArrived && !_world.WantsToEnd && !GuiScreen.AllMayQuit(_world);
        _mustShow = true;
        if (args.Cancel)
            return;
        _captures.Finish(_world);
        if (!_options.IsUnattended && !_options.Creator)
            Remember(FindPlace());
        // On a slow disk saving takes seconds. A window that stands still would tempt the player to end the program by force.
        Sdl.HideWindow(Window.Handle);
        _world.Sounds.Volume = 0;
        _world.Quit();
    }

    protected override void Dispose(bool disposing)
    {
        _painter?.Dispose();
        _endSignals.Dispose();
        base.Dispose(disposing);
    }

    private void SaveGallery(string folder)
    {
        Vector2? size = _options.Size is var (width, height) ? new(width, height) : null;
        new GalleryJob(_setup, _painter, folder, size).Run(_options.Levels, _options.Language);
        _isGallerySaved = true;
    }

    private void MakeSteps(int steps)
    {
        for (int i = 0; i < steps; i++)
        {
            _world.Step();
            _frames.NoteStep(_world.IsCalmStep);
            if (_world.WantsToRestart)
                Restart();
            _replay?.Advance();
            _captures.TakeDue(_world);
            if (_captures.IsOver(_world) || _world.WantsToEnd)
            {
                Exit();
                return;
            }
        }
    }

    private void Restart()
    {
        _world.Quit();
        _world = _setup.BeginGame(Size).GetAwaiter().GetResult().Enter();
        _world.View.IsFullScreen = _graphics.IsFullScreen;
        _input = new PlayerInput(_world.Input);
    }

    /// <summary>Lets the designers' screens draw and act, if there ever were any.</summary>
    private void PassGui()
    {
        if (_painter.Gui is null && !GuiScreen.AnyIn(_world))
            return;
        _input.Gui = _painter.StartGui();
        _mustShow |= _input.Gui.Pass(_world, (float)_watch.Elapsed.TotalSeconds);
    }

    /// <summary>Input methods open their lists beside the caret.</summary>
    private void PlaceCaret()
    {
        if (_world.Keyboard.Caret is not var (min, max))
            return;
        var caret = new Microsoft.Xna.Framework.Rectangle((int)min.X, (int)(Size.Y - max.Y), (int)(max.X - min.X), (int)(max.Y - min.Y));
        if (caret != _caret)
            Sdl.PlaceCaret(_caret = caret);
    }

    /// <summary>Nothing can change between two steps, so the program sleeps.</summary>
    private void WaitForStep()
    {
        double wait = _clock.UntilNext - _watch.Elapsed.TotalSeconds;
        if (wait > .001)
            Thread.Sleep((int)(wait * 1000));
    }

    /// <summary>
    /// Without the focus the game is paused. The window is still redrawn now and then, in case it was covered or resized.
    /// </summary>
    private void Rest()
    {
        Thread.Sleep(RestMilliseconds);
        _watch.Restart();
        _input.LetGo();
        if (!_mustShow && ++_rests % RestsPerFrame != 0)
        {
            SuppressDraw();
            return;
        }
        _mustShow = false;
        if (_world.View.WindowSize != Size)
        {
            _world.View.WindowSize = Size;
            _world.Step();
        }
        PassGui();
        _painter.Prepare(_world);
    }

    /// <summary>Prepares the next frame; false when it need not be drawn, because nothing has changed or nobody would miss it.</summary>
    private bool PrepareFrame()
    {
        if (!_mustShow && (_world.View.HeldSteps > 0 || !_frames.IsWorthChecking()))
            return false;
        bool isDrawn = _frames.IsWorthDrawing(_painter.Prepare(_world)) || _mustShow;
        _mustShow = false;
        return isDrawn;
    }

    private void KeyPressed(Keys key)
    {
        _frames.NoteTouch();
        var held = Keyboard.GetState();
        bool alt = held.IsKeyDown(Keys.LeftAlt) || held.IsKeyDown(Keys.RightAlt);
        bool isForWindow = key == Keys.F11 || (key == Keys.Enter && alt);
        _input.Press(isForWindow ? Keys.None : key);
        if (isForWindow)
            ToggleFullScreen();
    }

    private void ToggleFullScreen()
    {
        _place = FindPlace();
        (_graphics.PreferredBackBufferWidth, _graphics.PreferredBackBufferHeight) = (_place.Width, _place.Height);
        _graphics.ToggleFullScreen();
        if (_place.IsMaximized && !_graphics.IsFullScreen)
            Sdl.MaximizeWindow(Window.Handle);
        _world.View.IsFullScreen = _graphics.IsFullScreen;
        Remember(_place with { IsFullScreen = _graphics.IsFullScreen });
    }

    private void Attend(bool focused)
    {
        if (_world is null || _options.IsUnattended)
            return;
        _world.SetFocus(focused);
        _input.LetGo();
        _mustShow = true;
    }

    private WindowPlace FindPlace()
    {
        var state = _graphics.IsFullScreen ? WindowState.FullScreen
            : Sdl.IsMinimized(Window.Handle) ? WindowState.Minimized
            : Sdl.IsMaximized(Window.Handle) ? WindowState.Maximized
            : WindowState.Normal;
        return _place.ChangedTo(state, new(Window.Position.X, Window.Position.Y, (int)Size.X, (int)Size.Y));
    }

    private void Remember(WindowPlace place)
    {
        _place = place;
        _place.Write(_setup.Store);
    }
}
