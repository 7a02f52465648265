using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Ui;

/// <summary>
/// Lifts its object in front of the windows, as the list of a drop-down needs. Masks around it do not clip it, and
/// scroll views around it do not get its drags or wheel turns.
/// </summary>
public sealed class Overlay : Component;
