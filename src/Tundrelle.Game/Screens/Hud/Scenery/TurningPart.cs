namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>Turns on and on: the sails of a windmill.</summary>
public sealed class TurningPart : BackgroundPart
{
    public override void Pose(float time) => Object.LocalAngle = Turn * (time / Seconds + Phase);
}
