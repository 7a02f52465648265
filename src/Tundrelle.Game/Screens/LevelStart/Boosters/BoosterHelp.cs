using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.LevelStart.Boosters;

/// <summary>The overlay that teaches a new booster: all is dimmed but its button, at which a hand points.</summary>
public sealed class BoosterHelp : Component
{
    private const float Delay = 0.7f;

    /// <summary>The sorting order that lifts the button over the veil.</summary>
    private const int OverVeil = 6;

    /// <summary>What the button is drawn with, while it stands in front of the veil.</summary>
    private readonly List<Visual> _lifted = [];

    /// <summary>The veil with the girl and her words.</summary>
    public SceneObject? blackbg { get; set; }

    public SceneObject? Handparent { get; set; }

    public Label? HelpText { get; set; }

    public Image? Picture { get; set; }

    [Dormant("only tests look at it")]
    public bool isHelpShown => blackbg?.Active == true;

    /// <summary>Shows the overlay once the window has come to rest. The input gate is closed until then.</summary>
    public void Teach(BoosterButton button) => Start(Light(button));

    public void onHideBoostHelp()
    {
        StopAll();
        foreach (var visual in _lifted)
            visual.SortingOrder -= OverVeil;
        _lifted.Clear();
        blackbg?.Active = false;
    }

    private IEnumerator<Wait> Light(BoosterButton button)
    {
        // The opener may close the input gate for a shorter time in the same step.
        yield return Wait.NextFrame;
        InputController.instance.DisableInputForDelay(Delay);
        yield return Wait.Seconds(Delay);
        // Not with an order of its own, which would also lift it over every window that opens meanwhile.
        _lifted.AddRange(button.Object.GetAllBelow<Visual>(alsoInactive: true));
        foreach (var visual in _lifted)
            visual.SortingOrder += OverVeil;
        blackbg?.Active = true;
        Handparent?.Position = button.Object.Position;
        HelpText?.setTextWithID(button.Booster.HelpText);
        Picture?.PictureName = $"powers/power-{button.Id}";
        GameUIController.instance.PlayPopupSound();
    }
}
