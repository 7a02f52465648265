namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>Shines in a backdrop where it is night on the page of the map: lamps, fireflies.</summary>
public sealed class NightLights : Component;
