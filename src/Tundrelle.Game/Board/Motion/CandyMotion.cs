using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Board.Motion.Gestures;
using Tundrelle.Game.Board.Motion.Ways;

namespace Tundrelle.Game.Board.Motion;

/// <summary>
/// Animates a candy's picture with weight and bounce. The candy's own position and scale stay as the rules
/// set them. The component is idle while no gesture runs.
/// </summary>
internal sealed class CandyMotion : Decoration
{
    private static readonly string[] s_lights = [.. Enumerable.Range(0, Candy.Colors + 1).Select(static color => $"candy{color}.light")];

    private const float HalfSeen = 0.5f;

    private readonly List<Gesture> _gestures = [];
    private Visual[] _raised = [];
    private Way? _way;
    private Vector2 _place;
    private bool _plays;
    private bool _glows;
    private bool _isInFront;

    /// <summary>The picture's current position, in the space of the candy's parent.</summary>
    public Vector2 Place => _way is null ? Object.LocalPosition.AsVector2() : _place;

    /// <summary>Where a further fall starts.</summary>
    public Vector2 Departure => _way is Passage passage ? passage.Departure : Place;

    public Vector2 Speed => _way?.Speed ?? Vector2.Zero;

    /// <summary>Seconds until the picture is where the candy is.</summary>
    public float Left => _way?.Left ?? 0;

    public bool IsOn<T>() where T : Way => _way is T;

    public bool Plays<T>() where T : Gesture => _gestures.Exists(static gesture => gesture is T);

    /// <summary>Starts a movement from the picture's current position.</summary>
    public void Go(Way way)
    {
        _place = Place;
        _way = way;
        Wake();
    }

    /// <summary>Lets the next movement start from another place.</summary>
    public void Put(Vector2 place)
    {
        Go(new Perch());
        _place = place;
    }

    public void Play(Gesture gesture)
    {
        _gestures.Add(gesture);
        Wake();
    }

    /// <summary>Pushes the picture aside while it swells; it comes back by itself.</summary>
    public void Push(Vector2 way)
    {
        if (_gestures.Find(static gesture => gesture is Sway) is Sway sway)
            sway.Join(way);
        else
            Play(new Sway(way));
    }

    protected override void OnDisable()
    {
        _gestures.Clear();
        _way = null;
        _plays = false;
        Rest();
    }

    private void Wake()
    {
        if (_plays || !IsRunning)
            return;
        _plays = true;
        Start(Run());
    }

    /// <summary>Runs at the end of the frame, after the rules have placed the candy.</summary>
    private IEnumerator<Wait> Run()
    {
        do
            yield return Wait.EndOfFrame;
        while (Advance(World.Delta));
        _plays = false;
        Rest();
    }

    private bool Advance(float step)
    {
        var place = Object.LocalPosition.AsVector2();
        var scale = Object.LocalScale.AsVector2();
        var pose = new CandyPose { Place = place, Scale = scale };
        if (_way is { } way)
        {
            way.Time += step;
            bool goesOn = way.Show(ref pose);
            _place = pose.Place;
            if (!goesOn)
            {
                _way = null;
                if (way.Next is { } next)
                    _gestures.Add(next);
            }
        }
        int kept = 0;
        for (int i = 0; i < _gestures.Count; i++)
        {
            var gesture = _gestures[i];
            gesture.Time += step;
            if (gesture.Show(ref pose))
                _gestures[kept++] = gesture;
        }
        _gestures.RemoveRange(kept, _gestures.Count - kept);
        Show(pose, place, scale);
        return _way is not null || _gestures.Count > 0;
    }

    private void Show(in CandyPose pose, Vector2 place, Vector2 scale)
    {
        var candy = Get<Candy>()!;
        var sprite = candy.Sprite;
        sprite.Offset = (pose.Place - place) / scale;
        sprite.Stretch = pose.Scale / scale;
        sprite.Tilt = pose.Tilt;
        (sprite.Floor, sprite.Ceiling) = pose.Run is { } run
            ? ((run.Bottom - place.Y) / scale.Y, (run.Top - place.Y) / scale.Y)
            : (float.NegativeInfinity, float.PositiveInfinity);
        float seen = pose.Run?.ShareOf(pose.Place.Y) ?? 1;
        Follow(candy, sprite, seen);
        Light(sprite, candy.Piece is null ? candy.Color : 0, pose.Glow);
        Raise(sprite, pose.IsInFront);
        if (candy.Count > 0)
            CountBadge.Follow(candy, sprite.Offset, isGone: seen < HalfSeen || pose.Scale == Vector2.Zero || _way is Passage { IsThrough: false });
    }

    private void Rest()
    {
        if (Get<Sprite>() is not { } sprite)
            return;
        (sprite.Offset, sprite.Stretch, sprite.Tilt) = (Vector2.Zero, Vector2.One, 0);
        (sprite.Floor, sprite.Ceiling) = (float.NegativeInfinity, float.PositiveInfinity);
        Follow(Get<Candy>(), sprite, seen: 1);
        Light(sprite, color: 0, glow: 0);
        Raise(sprite, isInFront: false);
    }

    /// <summary>The view of a board object moves as the candy's own picture does. It is not cut at the frame but fades there.</summary>
    /// <param name="seen">How much of the candy is inside the board.</param>
    private static void Follow(Candy? candy, Sprite sprite, float seen)
    {
        if (candy?.Costume is not { } costume)
            return;
        (costume.LocalPosition, costume.LocalScale, costume.LocalAngle) = (new Vector3(sprite.Offset, 0), new Vector3(sprite.Stretch, 1), sprite.Tilt);
        if (seen < 1 || costume.Get<OpacityGroup>() is not null)
            costume.GetOrAdd<OpacityGroup>().Alpha = Math.Max(0, (seen - HalfSeen) / (1 - HalfSeen));
    }

    /// <summary>Other effects flash candies too, so the flash is left alone while no gesture glows.</summary>
    /// <param name="color">0 for white: the colour of a board object may be hidden.</param>
    private void Light(Sprite sprite, int color, float glow)
    {
        if (glow > 0)
            sprite.Flash = (color == 0 ? Tint.White : World.Content.Templates.ColorOf(s_lights[color])).WithAlpha(glow);
        else if (_glows)
            sprite.Flash = Tint.Clear;
        _glows = glow > 0;
    }

    private void Raise(Sprite sprite, bool isInFront)
    {
        if (isInFront == _isInFront)
            return;
        if (isInFront)
            _raised = [sprite, .. Get<Candy>()?.Costume?.GetAllBelow<Visual>(alsoInactive: true) ?? []];
        foreach (var visual in _raised)
            visual.SortingOrder += isInFront ? 1 : -1;
        _isInFront = isInFront;
    }
}
