using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui;

/// <summary>Shows what lies below its object only inside the object's rectangle.</summary>
public sealed class Mask : Component;
