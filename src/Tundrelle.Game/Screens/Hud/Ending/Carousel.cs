namespace Tundrelle.Game.Screens.Hud.Ending;

/// <summary>Lets the children of its object fly out of the middle and circle it, each with a little dance of its own.</summary>
public sealed class Carousel : Decoration, IEveryTick
{
    private const float OutSeconds = 0.6f;
    private const float Degrees = 12;
    private const float Swing = 0.08f;

    private float _time;

    /// <summary>Half the width and half the height of their path.</summary>
    public Vector2 Radius { get; set; }

    /// <summary>Seconds for a whole round.</summary>
    public float Seconds { get; set; } = 8;

    protected override void OnEnable()
    {
        _time = 0;
        Show();
    }

    void IEveryTick.Tick()
    {
        _time += World.Delta;
        Show();
    }

    private void Show()
    {
        var things = Object.Children;
        float away = Easing.At(Ease.OutBack, Math.Min(1, _time / OutSeconds));
        for (int i = 0; i < things.Count; i++)
        {
            float turn = (float)i / things.Count;
            float angle = MathF.Tau * (turn - _time / Seconds);
            float dance = MathF.Sin(MathF.Tau * (2 * turn + _time));
            var thing = things[i];
            thing.LocalPosition = new Vector3(away * (1 + Swing * dance) * Radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle)), 0);
            thing.LocalAngle = Degrees * dance;
            thing.LocalScale = new Vector3(away, away, 1);
        }
    }
}
