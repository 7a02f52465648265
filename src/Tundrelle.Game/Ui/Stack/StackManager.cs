using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Layout;
using Tundrelle.Game.Ui.Transitions;

namespace Tundrelle.Game.Ui.Stack;

/// <summary>
/// Opens and closes all windows by name. The last one opened is on top: the player sees it and acts on it. A name stands for
/// a screen that lives in the scene, or else for the template Prefabs/UIScreeens/NAME.
/// </summary>
public sealed partial class StackManager : Singleton<StackManager>
{
    /// <summary>The folder of the window templates.</summary>
    public const string Folder = "Prefabs/UIScreeens/";

    private const float WindowDepth = -600;

    /// <summary>This message draws over all other windows, even those that open after it.</summary>
    private const string NoConnectionMessage = "msg_internet";
    private const int NoConnectionOrder = 10;

    private sealed class Shared
    {
        public Action<bool, string>? StatusUpdated;
    }

    private readonly List<SceneObject> _windows = [];

    /// <summary>A window has opened (true) or was closed by the player (false); with its name.</summary>
    public static event Action<bool, string> OnScreenStatusUpdatedEvent
    {
        add => World.Current.Shared<Shared>().StatusUpdated += value;
        remove => World.Current.Shared<Shared>().StatusUpdated -= value;
    }

    /// <summary>The open windows, the top one last.</summary>
    public IReadOnlyList<SceneObject> GameWindowStack
    {
        get
        {
            _windows.RemoveAll(static window => window.IsDestroyed);
            return _windows;
        }
    }

    /// <summary>The windows that live in the scene.</summary>
    public IEnumerable<PrespawedScreen> prespawedScreens
        => GameUIController.instance.UICanvas.Children.Select(static window => window.Get<PrespawedScreen>()).OfType<PrespawedScreen>();

    /// <summary>Opens a window and returns it, so that the caller can fill it before its first frame; null when there is none of that name.</summary>
    /// <param name="doRequireLoading">Opens a screen of the scene behind a loading screen.</param>
    /// <param name="loadTime">Seconds that the loading screen stays.</param>
    public SceneObject? SpawnUIScreen(
        [NamesContent(ContentKind.Template, Folder)] string screenName, bool doRequireLoading = false, float loadTime = 0)
        => Open(screenName, doRequireLoading ? loadTime : null);

    /// <summary>Opens the message popup with a title and a text.</summary>
    /// <param name="doSetAsLastSibling">Moves it in front of all windows that are open now.</param>
    public void ShowMessage(
        [NamesContent(ContentKind.Text)] string titleID, [NamesContent(ContentKind.Text)] string messageID, bool doSetAsLastSibling = false)
    {
        if (SpawnUIScreen("CommonPopup")?.Get<CommonPopup>() is not { } popup)
            return;
        popup.txtTitle?.setTextWithID(titleID);
        popup.txtContent?.setTextWithID(messageID);
        if (doSetAsLastSibling)
            popup.Object.MoveToFront();
        if (messageID != NoConnectionMessage)
            return;
        FirebaseController.analytics.LogScreenName(ScreenName.connection_error);
        popup.Object.GetOrAdd<OwnOrder>().Order = NoConnectionOrder;
    }

    /// <summary>Tells why the cloud did not answer.</summary>
    public void ShowConnectionError()
    {
        if (World.Web.IsRefused && UserProfile.instance?.isInternetAvailable() != false)
            ShowMessage("txt_consent", "txt_consent_withdrawn");
        else
            ShowMessage("txt_error", NoConnectionMessage);
    }

    /// <summary>Makes an object from a template, named like its file, outside the canvas and the stack.</summary>
    /// <returns>Null when the scene has an active object of that name and <paramref name="SpawnIfDuplicate"/> is false.</returns>
    [Dormant("World.Spawn makes such objects")]
    public SceneObject? SpawnPrefabFromResources([NamesContent(ContentKind.Template)] string path, bool SpawnIfDuplicate)
    {
        string name = path[(path.LastIndexOf('/') + 1)..];
        if (!SpawnIfDuplicate && World.Find(name) is not null)
            return null;
        var spawned = World.Spawn(path);
        spawned.Name = name;
        return spawned;
    }

    /// <summary>Puts a window on top, unless it is open already.</summary>
    public void PushScreen(SceneObject obj)
    {
        if (!GameWindowStack.Contains(obj))
            _windows.Add(obj);
        if (GetPrespawnedScreenData(obj) is { isScreen: true })
            Start(OrientationDetector.instance.callOrientationChangedEvent(0));
    }

    /// <summary>Removes the top window from the stack without hiding or destroying it.</summary>
    public SceneObject? PopScreeen()
    {
        var top = PeekScreen();
        if (top is not null)
            _windows.RemoveAt(_windows.Count - 1);
        return top;
    }

    public SceneObject? PeekScreen() => GameWindowStack is [.., var top] ? top : null;

    /// <summary>The name of the top window, or an empty text.</summary>
    public string PeekScreenName() => PeekScreen()?.Name ?? "";

    public PrespawedScreen? GetPrespawnedScreenData(SceneObject obj) => obj.Get<PrespawedScreen>();

    /// <summary>Raises the status event for a window that other code opened or closed itself.</summary>
    public void invokeScreenStatusMethod(bool isSpawned, string name)
    {
        if (isSpawned)
            FirebaseController.Instance.LogCrashlyticsCustomKeys("CurrentScreen", name);
        World.Shared<Shared>().StatusUpdated?.Invoke(isSpawned, name);
    }

    protected override void OnEnable() => InputController.OnBackButtonPressedEvent += OnBackButtonPressed;

    protected override void OnDisable() => InputController.OnBackButtonPressedEvent -= OnBackButtonPressed;

    /// <param name="name">The window's name.</param>
    /// <param name="loadTime">Seconds of loading screen; null for none.</param>
    private SceneObject? Open(string name, float? loadTime)
    {
        if (prespawedScreens.FirstOrDefault(screen => screen.screenName == name) is { } screen)
            return OpenFromScene(screen, loadTime);
        if (World.Content.Templates.Has(Folder + name))
            return OpenTemplate(name);
        World.Log.Error($"There is no window '{name}'.");
        return null;
    }

    private SceneObject OpenFromScene(PrespawedScreen screen, float? loadTime)
    {
        var window = screen.screenObject;
        if (loadTime is { } seconds)
        {
            InputController.instance.DisableInputForDelay(seconds);
            if (screen.loadsWithHint)
                GameUIController.instance.showLoadingHintScreen(seconds, false);
            else
                GameUIController.instance.ShowLoadingScreen(seconds, false);
        }
        if (screen.isScreen && !GameWindowStack.Contains(window) && PeekScreen() is { } below)
            below.Active = false;
        Show(window);
        return window;
    }

    /// <summary>For a window of the scene the status event comes after the push; for a template window, before it.</summary>
    private void Show(SceneObject window)
    {
        window.Active = true;
        window.FollowLanguage();
        window.OnWindowSpawned();
        PushScreen(window);
        invokeScreenStatusMethod(true, window.Name);
    }

    private SceneObject OpenTemplate(string name)
    {
        var window = World.Spawn(Folder + name, GameUIController.instance.UICanvas);
        window.Name = name;
        window.LocalScale = Vector3.One;
        window.LocalPosition = new Vector3(0, 0, WindowDepth);
        window.Rect?.SizeDelta = Vector2.Zero;
        if (window.Get<IPausesLevel>() is not null)
            window.Add<WindowPause>();
        window.FollowLanguage();
        window.OnWindowSpawned();
        invokeScreenStatusMethod(true, name);
        PushScreen(window);
        return window;
    }
}
