using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Effects;

public enum EmitterShape
{
    Point,

    /// <summary>Anywhere within an ellipse.</summary>
    Disc,

    /// <summary>On the rim of an ellipse.</summary>
    Ring,

    /// <summary>Anywhere within a box.</summary>
    Box,
}

/// <summary>
/// Emits particles of its picture: crumbs, sparks, snow. It restarts whenever it is enabled. Changed settings apply to
/// particles emitted afterwards. Lengths are world units times the object's own scale, ignoring its parent's, so an effect
/// looks the same on the board and on a canvas. It does nothing in a headless world.
/// </summary>
public sealed class ParticleEmitter : PictureVisual, IEveryTick
{
    private Particle[] _particles = [];
    private int _count;
    private float _clock;
    private float _owed;
    private float _unseen;
    private bool _emitting;
    private bool _atStart;

    /// <summary>How long particles are emitted, in seconds.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Begins again when the duration is over.</summary>
    public bool Loops { get; set; }

    /// <summary>Seconds before the first particle.</summary>
    public float Delay { get; set; }

    /// <summary>Particles emitted at the start of each loop.</summary>
    public Between Burst { get; set; }

    /// <summary>Particles per second.</summary>
    public float Rate { get; set; }

    /// <summary>The most particles alive at once.</summary>
    public int Limit { get; set; } = 100;

    public EmitterShape Shape { get; set; }

    /// <summary>The width and height of the shape.</summary>
    public Vector2 ShapeSize { get; set; }

    /// <summary>
    /// The direction of flight in degrees: 0 is right, 90 is up. With <see cref="FliesOut"/> 0 is away from the centre.
    /// </summary>
    public Between Direction { get; set; } = new(0, 360);

    public bool FliesOut { get; set; }

    public Between Speed { get; set; } = 1;

    /// <summary>The share of the speed lost per second.</summary>
    public float Drag { get; set; }

    /// <summary>Downward acceleration, in units per second squared.</summary>
    public float Gravity { get; set; }

    public Between Life { get; set; } = 1;

    /// <summary>The longer side of the picture.</summary>
    public Between Size { get; set; } = 0.2f;

    /// <summary>The size over a particle's life.</summary>
    public Curve Growth { get; set; } = Curve.One;

    /// <summary>The opacity over a particle's life.</summary>
    public Curve Fade { get; set; } = Curve.FadeOut;

    /// <summary>When it differs from the colour, each particle gets a mixture of both.</summary>
    public Tint? OtherColor { get; set; }

    public Between Angle { get; set; }

    /// <summary>The angle is relative to the direction of flight.</summary>
    public bool FacesAhead { get; set; }

    /// <summary>Degrees per second.</summary>
    public Between Spin { get; set; }

    /// <summary>Particles move with the object; otherwise they are simulated in world space.</summary>
    public bool MovesAlong { get; set; }

    /// <summary>What is to be drawn.</summary>
    public ReadOnlySpan<Particle> Particles => _particles.AsSpan(0, _count);

    /// <summary>The origin of the particles' positions.</summary>
    public Vector2 Origin => MovesAlong ? Place : Vector2.Zero;

    /// <summary>They drift so slowly that they move only in <see cref="World.IsCalmStep">calm steps</see>.</summary>
    public bool IsCalm { get; set; }

    protected override bool IsDecoration => true;

    private Vector2 Place => Object.Position.AsVector2();

    private float Scale => EffectScale.Of(Object);

    /// <summary>Restarts, optionally with all emitters of the descendants.</summary>
    public void Play(bool alsoBelow = false)
    {
        if (IsRunning)
        {
            _clock = -Delay;
            _owed = 0;
            _emitting = true;
            _atStart = true;
        }
        if (!alsoBelow)
            return;
        foreach (var emitter in Object.GetAllBelow<ParticleEmitter>())
        {
            if (emitter != this)
                emitter.Play();
        }
    }

    public void Clear() => _count = 0;

    protected override void OnEnable()
    {
        Clear();
        Play();
    }

    public void Tick()
    {
        _unseen += World.Delta;
        if (IsCalm && !World.IsCalmStep)
            return;
        float step = _unseen;
        _unseen = 0;
        Move(step);
        if (_emitting)
            Emit(step);
    }

    private void Emit(float step)
    {
        _clock += step;
        if (_clock < 0)
            return;
        if (_atStart)
        {
            _atStart = false;
            BeginRound();
        }
        _owed += Rate * Math.Min(step, _clock);
        while (_owed >= 1)
        {
            _owed--;
            Throw(World.Looks.Fraction());
        }
        if (_clock < Duration)
            return;
        if (Loops && Duration > 0)
        {
            _clock -= Duration;
            BeginRound();
        }
        else
        {
            _emitting = false;
        }
    }

    private void BeginRound()
    {
        int count = (int)MathF.Round(Burst.Draw(World.Looks));
        for (int i = 0; i < count; i++)
            Throw((i + World.Looks.Fraction()) / count);
    }

    /// <param name="turn">The start direction as a fraction of a full turn; a burst spreads evenly.</param>
    private void Throw(float turn)
    {
        if (_count >= Limit)
            return;
        // A looping emitter takes all its room at once, so that it does not allocate while it runs.
        if (_count == _particles.Length)
            Array.Resize(ref _particles, Loops ? Limit : Math.Min(Limit, Math.Max(8, _count * 2)));
        var chance = World.Looks;
        float scale = Scale;
        var start = Start(chance, turn);
        float heading = float.Lerp(Direction.Low, Direction.High, turn) + Object.Angle;
        if (FliesOut && start != Vector2.Zero)
            heading += float.RadiansToDegrees(MathF.Atan2(start.Y, start.X));
        float fullSize = Size.Draw(chance) * scale;
        var color = OtherColor is { } other ? Tint.Mix(Color, other, chance.Fraction()) : Color;
        _particles[_count++] = new Particle
        {
            Place = (MovesAlong ? Vector2.Zero : Place) + Turned(start * scale, Object.Angle),
            Velocity = Turned(new Vector2(Speed.Draw(chance) * scale, 0), heading),
            Angle = Angle.Draw(chance) + (FacesAhead ? heading : Object.Angle),
            Spin = Spin.Draw(chance),
            Life = Math.Max(Life.Draw(chance), World.StepSeconds),
            FullSize = fullSize,
            Size = fullSize * Growth.At(0),
            FullAlpha = color.A,
            Color = color.WithAlpha(color.A * Fade.At(0)),
        };
    }

    private Vector2 Start(Chance chance, float turn)
    {
        switch (Shape)
        {
            case EmitterShape.Box:
                return ShapeSize * new Vector2(chance.Fraction() - 0.5f, chance.Fraction() - 0.5f);
            case EmitterShape.Disc or EmitterShape.Ring:
                // The square root spreads them evenly over the area.
                float away = Shape == EmitterShape.Ring ? 0.5f : 0.5f * MathF.Sqrt(chance.Fraction());
                return ShapeSize * Turned(new Vector2(away, 0), 360 * turn);
            default:
                return Vector2.Zero;
        }
    }

    private void Move(float step)
    {
        if (_count == 0)
            return;
        float kept = Math.Max(0, 1 - Drag * step);
        float fall = Gravity * Scale * step;
        int alive = 0;
        for (int i = 0; i < _count; i++)
        {
            ref var particle = ref _particles[i];
            particle.Age += step;
            if (particle.Age >= particle.Life)
                continue;
            particle.Velocity = particle.Velocity * kept - new Vector2(0, fall);
            particle.Place += particle.Velocity * step;
            particle.Angle += particle.Spin * step;
            float part = particle.Age / particle.Life;
            particle.Size = particle.FullSize * Growth.At(part);
            particle.Color = particle.Color.WithAlpha(particle.FullAlpha * Fade.At(part));
            _particles[alive++] = particle;
        }
        _count = alive;
    }

    private static Vector2 Turned(Vector2 vector, float degrees)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new Vector2(vector.X * cos - vector.Y * sin, vector.X * sin + vector.Y * cos);
    }
}
