using Tundrelle.Engine.Binding;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Start;

/// <summary>Prepares the main scene once it has loaded. It stands on the object "MainMenu".</summary>
public abstract class MenuLoader : Component
{
    /// <summary>The inactive parent of the controllers that must wait for the player's consent.</summary>
    public SceneObject? ControllersRoot { get => field.Live(); set; }

    [Bound]
    [Dormant("a tween of the menu plays it")]
    public void PlayLogoSound() => Object.PlaySound("LogoSound");
}
