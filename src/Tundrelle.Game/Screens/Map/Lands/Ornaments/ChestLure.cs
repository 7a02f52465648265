using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Screens.Map.Lands.Ornaments;

/// <summary>Lets a chest whose reward waits hop in front of turning rays.</summary>
public sealed class ChestLure : TimedOrnament
{
    private const float HopHeight = 18;
    private const float HopSeconds = 0.4f;
    private const float TurnSeconds = 24;

    public SceneObject rays { get; set; } = null!;

    public Rectangle chest { get; set; } = null!;

    protected override void Pose()
    {
        rays.LocalAngle = -360 * (Age / TurnSeconds % 1);
        chest.AnchoredPosition = new Vector2(0, HopHeight * Easing.At(Ease.OutQuad, BackAndForth(Age, HopSeconds)));
    }
}
