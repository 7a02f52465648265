using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui;

/// <summary>Fades its object and its descendants, and can block their input.</summary>
public sealed class OpacityGroup : Component
{
    public float Alpha { get; set; } = 1;

    public bool IsInteractable { get; set; } = true;
}
