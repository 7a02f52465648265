using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Hud.Ending;

/// <summary>Picks the word of the praise for a won level, once.</summary>
public sealed class GamePlayUITextAnimation : Component
{
    public bool doChangeImage { get; set; } = true;

    protected override void OnEnable()
    {
        if (doChangeImage)
            Object.GetBelow<Label>()?.setTextWithID(World.Looks.Range(1, 11) < 5 ? "txt_scrumptious" : "txt_mouthwatering");
        doChangeImage = false;
    }
}
