using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Screens.Map.Lands.Scenery;

namespace Tundrelle.Game.Screens.Map.Lands.Ornaments;

/// <summary>Lets the falls of a land flow: streaks run down each, and rings spread at its foot.</summary>
public sealed class FallFlow : TimedOrnament
{
    private const int PicturesPerFall = 4;
    private const float StreakSeconds = 0.8f;
    private const float RingSeconds = 2;

    private PlacedPicture[] _pictures = [];
    private Vector2[] _lips = [];

    /// <summary>What falls on the streaks and rings of each.</summary>
    private Tint[] _lights = [];

    /// <summary>Adds its pictures to the object; to be called before the first showing.</summary>
    public void Prepare(Vector2[] lips, Daylight light)
    {
        (_lips, _lights) = (lips, [.. lips.Select(lip => light.OnGround(lip.Y))]);
        _pictures = new PlacedPicture[lips.Length * PicturesPerFall];
        for (int i = 0; i < _pictures.Length; i++)
            _pictures[i] = new PlacedPicture(Collage.Find(World.Content.Pictures, IsStreak(i) ? "fall_streaks" : "ripple"), default, Tint.Clear);
        Object.Add(new PictureGroup { Pictures = _pictures });
    }

    protected override void Pose()
    {
        for (int i = 0; i < _pictures.Length; i++)
        {
            var lip = _lips[i / PicturesPerFall];
            float phase = (Age / (IsStreak(i) ? StreakSeconds : RingSeconds) + i % 2 / 2f) % 1;
            var place = IsStreak(i)
                ? Matrix3x2.CreateScale(i % 2 * 2 - 1, 0.6f + 0.6f * phase) * Matrix3x2.CreateTranslation(lip - new Vector2(0, 8 + 70 * phase))
                : Matrix3x2.CreateScale(1 + 0.3f * phase) * Matrix3x2.CreateTranslation(lip - new Vector2(0, 113));
            _pictures[i] = _pictures[i] with { Place = place, Color = _lights[i / PicturesPerFall].WithAlpha(MathF.Sin(phase * MathF.PI) * (IsStreak(i) ? 0.9f : 0.4f)) };
        }
    }

    private static bool IsStreak(int picture) => picture % PicturesPerFall < 2;
}
