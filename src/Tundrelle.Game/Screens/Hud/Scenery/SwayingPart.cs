namespace Tundrelle.Game.Screens.Hud.Scenery;

/// <summary>Sways about its place: a lantern in the wind, a boat on the water, a light that grows and fades.</summary>
public sealed class SwayingPart : BackgroundPart
{
    /// <summary>The share of its opacity that it loses each time.</summary>
    public float Fades { get; set; }

    public override void Pose(float time)
    {
        float wave = MathF.Sin((time / Seconds + Phase) * MathF.Tau);
        Rect.AnchoredPosition = Home + By * wave;
        Object.LocalAngle = Turn * wave;
        Picture?.Alpha = 1 - Fades * (1 + wave) / 2;
    }
}
