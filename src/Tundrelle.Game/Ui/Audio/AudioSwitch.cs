using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Ui.Audio;

/// <summary>A settings toggle made of two buttons, one for each state.</summary>
public abstract class AudioSwitch : Component
{
    /// <summary>Shows while the switch is on.</summary>
    public SceneObject? On { get => field.Live(); set; }

    public SceneObject? Off { get => field.Live(); set; }

    [Bound]
    public void OnSwitchPressed() => GameUIController.instance.AnswerTap(this, Toggle, delay: 0);

    protected abstract void Toggle();

    protected void Show(bool isOn)
    {
        On?.Active = isOn;
        Off?.Active = !isOn;
    }
}
