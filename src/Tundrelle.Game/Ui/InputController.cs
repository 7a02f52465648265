using Tundrelle.Engine;
using Tundrelle.Engine.Routines;
using Tundrelle.Engine.Scenes;

namespace Tundrelle.Game.Ui;

/// <summary>The one gate for the player's input. The last call wins; a timed closing runs in real time.</summary>
public sealed class InputController : Component
{
    private sealed class Shared
    {
        public InputController? Instance { get => field.Live(); set; }
    }

    /// <summary>The gate of the current world; made at first use.</summary>
    public static InputController instance
    {
        get
        {
            var shared = World.Current.Shared<Shared>();
            return shared.Instance ??= new SceneObject(World.Current, nameof(InputController)).Add<InputController>();
        }
    }

    public bool canInput { get; private set; } = true;

    public void EnableInput()
    {
        Stop(nameof(EnableInputAfterDelay));
        canInput = true;
    }

    public void DisableInput()
    {
        Stop(nameof(EnableInputAfterDelay));
        canInput = false;
    }

    public void DisableInputForDelay(float seconds)
    {
        DisableInput();
        Start(nameof(EnableInputAfterDelay), EnableInputAfterDelay(seconds));
    }

    private IEnumerator<Wait> EnableInputAfterDelay(float seconds)
    {
        yield return Wait.RealSeconds(seconds);
        canInput = true;
    }
}
