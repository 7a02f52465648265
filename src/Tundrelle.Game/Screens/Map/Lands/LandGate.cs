using Tundrelle.Engine.Text;
using Tundrelle.Engine.Tweens;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Map.Lands;

/// <summary>The gate at the entrance of a land, with the number of its episode.</summary>
public sealed class LandGate : Component
{
    /// <summary>The frame that walks towards the gate finds it open.</summary>
    private const float RattleSeconds = 0.3f;
    private const float SwingSeconds = 0.8f;

    /// <summary>The width of an open wing, which is seen almost from its edge.</summary>
    private const float OpenWidth = 0.34f;

    /// <summary>How far an open wing reaches back, and so up.</summary>
    private const float OpenRise = 6;

    private bool _isOpen;

    /// <summary>The origin of each is its hinge.</summary>
    public SceneObject leftWing { get; set; } = null!;

    public SceneObject rightWing { get; set; } = null!;

    public SceneObject padlock { get; set; } = null!;

    public Label number { get; set; } = null!;

    /// <summary>Setting it moves the wings at once.</summary>
    public bool IsOpen
    {
        get => _isOpen;
        set
        {
            if (value == _isOpen)
                return;
            StopAll();
            _isOpen = value;
            Rest();
        }
    }

    /// <summary>The lock rattles and bursts, and the wings swing open.</summary>
    public void Open()
    {
        _isOpen = true;
        Start(Unlock());
    }

    protected override void OnDisable() => Rest();

    private void Rest()
    {
        padlock.Active = !_isOpen;
        SetWings(_isOpen ? 1 : 0);
    }

    private IEnumerator<Wait> Unlock()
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
        for (float time = World.Delta; time < SwingSeconds; time += World.Delta)
        {
            SetWings(Easing.At(Ease.OutBounce, time / SwingSeconds));
            yield return Wait.NextFrame;
        }
        SetWings(1);
    }

    private void SetWings(float opening)
    {
        Place(leftWing, -1);
        Place(rightWing, 1);

        void Place(SceneObject wing, int side)
        {
            wing.LocalScale = new Vector3(side * float.Lerp(1, OpenWidth, opening), 1, 1);
            wing.LocalPosition = wing.LocalPosition with { Y = OpenRise * opening };
        }
    }
}
