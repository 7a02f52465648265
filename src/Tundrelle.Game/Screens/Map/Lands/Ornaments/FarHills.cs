namespace Tundrelle.Game.Screens.Map.Lands.Ornaments;

/// <summary>Scrolls slower than the land: rises over the horizon as that sinks in the window.</summary>
public sealed class FarHills : TimedOrnament
{
    /// <summary>How far it moves while the horizon goes from the window's middle to its edge.</summary>
    public float way { get; set; } = 40;

    protected override void Pose()
        => MoveBy(new Vector2(0, -way * Math.Clamp(Object.Parent!.Position.Y / World.View.HalfHeight, -1.2f, 1.2f)));
}
