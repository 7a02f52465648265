using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Animation;

/// <summary>
/// A character made of parts, which plays one clip of its sheet at a time. Its origin is its object's position. Its pictures
/// have their own size on a canvas, and a hundredth of it in the scene, like sprites. Descendants named after a part follow
/// that part.
/// </summary>
public sealed class Skeleton : Visual, IClipStage
{
    private readonly Playback _playback;
    private readonly List<(int Part, SceneObject Object)> _nodes = [];
    private CharacterPose? _pose;
    private Clip? _shown;
    private double _blendEnds;

    public Skeleton() => _playback = new Playback(this, this);

    /// <summary>The sheet that holds the character's parts and clips.</summary>
    public ClipSheet? Character
    {
        get;
        set
        {
            field = value;
            _pose = null;
            _nodes.Clear();
            Clear();
            SetUpPose();
        }
    }

    /// <summary>A clip that starts looping whenever the character is enabled.</summary>
    public string StartClip { get; set; } = "";

    /// <summary>How many seconds into the start clip it begins, so that two of a kind do not move as one.</summary>
    public float StartTime { get; set; }

    public float TimeScale
    {
        get => _playback.Speed;
        set => _playback.Speed = value;
    }

    /// <summary>The name of the clip that was started last; "" after <see cref="Clear"/>.</summary>
    public string CurrentClip { get; private set; } = "";

    /// <summary>Raised with the clip's name when it ends, and after each loop of a looping one.</summary>
    public event Action<string>? Completed;

    /// <summary>The pictures to draw, back to front, in the object's space.</summary>
    public ReadOnlySpan<PlacedPicture> Pictures => Pose() is { } pose ? pose.Compose(Unit, Color) : [];

    private float Unit => Object.Rect is null ? 1 / Sprite.UnitsPerScene : 1;

    /// <summary>Plays a clip by its name from the start; without such a clip the present one plays on.</summary>
    public void Play(string clip, bool loops = false) => Play(clip, loops, from: 0);

    private void Play(string clip, bool loops, float from)
    {
        if (Character?.Find(clip) is not { } found)
        {
            World.Log.Warn($"{this}: there is no clip '{clip}'.");
            return;
        }
        if (!IsRunning)
            return;
        if (!World.IsHeadless)
        {
            Pose()?.Keep();
            _blendEnds = World.Time + found.Blend;
        }
        CurrentClip = clip;
        _shown = found;
        _playback.Start(found, loops, from);
    }

    /// <summary>Stops the clip and keeps the current pose.</summary>
    public void Clear()
    {
        _playback.Stop();
        CurrentClip = "";
    }

    /// <summary>Resets all parts to the rest pose.</summary>
    public void SetUpPose()
    {
        _shown = null;
        _blendEnds = 0;
    }

    /// <summary>An object that follows a part of the character, together with its children.</summary>
    public SceneObject? Node(string part)
    {
        int index = Character?.Parts?.IndexOf(part) ?? -1;
        if (index < 0)
            return null;
        if (_nodes.Find(known => known.Part == index).Object.Live() is { } found)
            return found;
        var node = Object.Find(part) ?? new SceneObject(World, part, Object);
        _nodes.RemoveAll(known => known.Part == index);
        _nodes.Add((index, node));
        MoveNodes();
        return node;
    }

    protected override void OnEnable()
    {
        foreach (var part in Character?.Parts?.All ?? [])
        {
            if (Object.Find(part.Name) is not null)
                Node(part.Name);
        }
        if (StartClip.Length > 0)
            Play(StartClip, loops: true, StartTime);
    }

    protected override void OnDisable() => Clear();

    void IClipStage.Show(Clip clip, float time, bool isLast) => MoveNodes();

    void IClipStage.Ended(Clip clip) => Completed?.Invoke(clip.Name);

    private CharacterPose? Pose()
    {
        if (Character?.Parts is not { } parts)
            return null;
        _pose ??= new CharacterPose(parts, World.Content.Pictures);
        float left = (float)(_blendEnds - World.Time);
        _pose.Show(_shown, _playback.ShownTime, left > 0 && _shown is { Blend: > 0 and var blend } ? 1 - left / blend : 1);
        return _pose;
    }

    private void MoveNodes()
    {
        if (_nodes.Count == 0 || Pose() is not { } pose)
            return;
        foreach (var (part, node) in _nodes)
        {
            if (node.IsDestroyed)
                continue;
            var place = pose.PlaceOf(part);
            node.LocalPosition = new Vector3(place.Translation * Unit, node.LocalPosition.Z);
            node.LocalAngle = float.RadiansToDegrees(MathF.Atan2(place.M12, place.M11));
            node.LocalScale = new Vector3(new Vector2(place.M11, place.M12).Length(), new Vector2(place.M21, place.M22).Length(), 1);
        }
    }
}
