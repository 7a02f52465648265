namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>Stands on what is nearest in a backdrop. A land of the map takes its place.</summary>
public sealed class NearGround : Component;
