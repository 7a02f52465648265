using Tundrelle.Engine.Sounds;

namespace Tundrelle.Game.Screens.Map.Lands.Ornaments;

/// <summary>A bee that hovers, darts to each of its way-points in turn and returns. It buzzes before each dart that the player sees.</summary>
public sealed class s_bee : TimedOrnament
{
    private const float FirstDart = 3;
    private const float DartPause = 2;
    private const float BuzzLead = 0.5f;
    private const float ReturnSeconds = 0.2f;
    private const float Speed = 1000;
    private const float BobHeight = 20;
    private const float BobSeconds = 1.5f;

    /// <summary>From its starting place.</summary>
    public Vector2[] points { get; set; } = [];

    public SceneObject? wings { get; set; }

    protected override void Pose()
    {
        float circuit = FirstDart + points.Length * DartPause + ReturnSeconds, time = Age % circuit;
        var place = Vector2.Zero;
        for (int i = 0; i <= points.Length; i++)
        {
            float start = FirstDart + i * DartPause;
            if (Passed(start - BuzzLead, circuit) && IsHeard && Get<SoundSource>() is { } source)
                source.PlayOnce(source.Clip);
            if (time < start)
                break;
            var target = i < points.Length ? points[i] : Vector2.Zero;
            float seconds = i < points.Length ? Vector2.Distance(place, target) / Speed : ReturnSeconds;
            Object.LocalScale = new Vector3(target.X < place.X ? -1 : 1, 1, 1);
            place = Vector2.Lerp(place, target, Easing.At(Ease.OutSine, Math.Min((time - start) / Math.Max(seconds, World.StepSeconds), 1)));
        }
        MoveBy(place + new Vector2(0, BobHeight * BackAndForth(Age, BobSeconds)));
        wings?.LocalScale = new Vector3(1, 1 - 0.5f * BackAndForth(Age, 0.05f), 1);
    }
}
