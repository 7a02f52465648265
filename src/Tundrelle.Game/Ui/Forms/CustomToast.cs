using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Ui.Forms;

/// <summary>A short notice at the foot of a window. It takes no clicks and removes itself.</summary>
public sealed class CustomToast : Component
{
    private const float LifeSeconds = 2;

    public Label? txtMessage { get => field.Live(); set; }

    /// <summary>Does nothing while another toast shows.</summary>
    public static void Show(SceneObject window, [NamesContent(ContentKind.Text)] string textId)
    {
        if (window.World.FindComponent<CustomToast>() is not null)
            return;
        var toast = window.World.Spawn("Prefabs/CustomToast", window);
        toast.Name = nameof(CustomToast);
        toast.Get<CustomToast>()!.txtMessage?.setTextWithID(textId);
        toast.Destroy(LifeSeconds);
    }
}
