using Tundrelle.Engine.Text;
using Tundrelle.Engine.Tweens;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The gate at the entrance of a land, with the number of its episode.</summary>
public sealed class LandGate : Component
{
    private const float RattleSeconds = 0.45f;
    private const float SwingSeconds = 1.1f;

    /// <summary>The way is free after this share of the swing, while the wings still bounce.</summary>
    private const float FreeShare = 0.55f;

    /// <summary>The width of an open wing, which is seen almost from its edge.</summary>
    private const float OpenWidth = 0.34f;

    /// <summary>How far an open wing reaches back, and so up.</summary>
    private const float OpenRise = 6;

    private float _opening;

    /// <summary>The origin of each is its hinge.</summary>
    public SceneObject leftWing { get; set; } = null!;

    public SceneObject rightWing { get; set; } = null!;

    public SceneObject padlock { get; set; } = null!;

    public Label number { get; set; } = null!;

    /// <summary>Setting it moves the wings at once.</summary>
    public bool IsOpen
    {
        get => _opening > 0;
        set
        {
            if (value == IsOpen)
                return;
            StopAll();
            padlock.Active = !value;
            SetWings(value ? 1 : 0);
        }
    }

    /// <summary>The lock rattles and bursts, and the wings swing open. It ends when there is room to pass, before they have come to rest.</summary>
    public IEnumerator<Wait> Open()
    {
        padlock.RestartTween("rattle", below: true);
        Object.PlaySound("openCloseOpen");
        try
        {
            yield return Wait.Seconds(RattleSeconds);
        }
        finally
        {
            // The same gate is shut again on other pages.
            padlock.StopTweens(below: true);
            (padlock.LocalScale, padlock.LocalAngle) = (Vector3.One, 0);
        }
        Object.PlaySound("gift_release");
        if (!World.IsHeadless)
            ParticleSpawner.ParticlePool.Spawn("gate_unlock_particle", Object, padlock.Position);
        padlock.Active = false;
        Start(Swing());
        yield return Wait.Seconds(FreeShare * SwingSeconds);
    }

    protected override void OnDisable()
    {
        if (IsOpen)
            SetWings(1);
    }

    private IEnumerator<Wait> Swing()
    {
        for (float time = World.Delta; time < SwingSeconds; time += World.Delta)
        {
            SetWings(Easing.At(Ease.OutBounce, time / SwingSeconds));
            yield return Wait.NextFrame;
        }
        SetWings(1);
    }

    private void SetWings(float opening)
    {
        _opening = opening;
        Place(leftWing, -1);
        Place(rightWing, 1);

        void Place(SceneObject wing, int side)
        {
            wing.LocalScale = new Vector3(side * float.Lerp(1, OpenWidth, opening), 1, 1);
            wing.LocalPosition = wing.LocalPosition with { Y = OpenRise * opening };
        }
    }
}
