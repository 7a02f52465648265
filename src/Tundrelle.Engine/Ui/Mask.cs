using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui;

/// <summary>Clips its object's descendants to the object's rectangle.</summary>
public sealed class Mask : Component;
