using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui;

/// <summary>Fades its object and everything below it; a group can also keep the pointer from what lies in it.</summary>
public sealed class OpacityGroup : Component
{
    public float Alpha { get; set; } = 1;

    public bool IsInteractable { get; set; } = true;
}
