using System.Numerics;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Engine.Animation;

/// <summary>Applies a clip's values to an object and its descendants.</summary>
internal sealed class ObjectPose(SceneObject root)
{
    private SceneObject?[] _targets = [];
    private int[] _shownKeys = [];
    private bool _switches;

    /// <summary>Resolves the clip's target objects. Missing ones are skipped.</summary>
    public void Take(Clip clip)
    {
        if (_targets.Length < clip.Tracks.Length)
        {
            _targets = new SceneObject[clip.Tracks.Length];
            _shownKeys = new int[clip.Tracks.Length];
        }
        _switches = false;
        for (int i = 0; i < clip.Tracks.Length; i++)
        {
            var track = clip.Tracks[i];
            _targets[i] = track.Part.Length == 0 ? root : root.Find(track.Part);
            _shownKeys[i] = -1;
            _switches |= track.Property == ClipProperty.Active;
        }
    }

    /// <summary>A headless world applies only activation changes during the clip, and all values at its end.</summary>
    public void Show(Clip clip, float time, bool isLast)
    {
        bool isSeen = isLast || !root.World.IsHeadless;
        if (!isSeen && !_switches)
            return;
        for (int i = 0; i < clip.Tracks.Length; i++)
        {
            var track = clip.Tracks[i];
            if (_targets[i].Live() is not { } target || !isSeen && track.Property != ClipProperty.Active)
                continue;
            if (track.IsStepped)
            {
                int key = track.KeyAt(time);
                if (key != _shownKeys[i])
                    Switch(target, track.Property, track.Keys[key]);
                _shownKeys[i] = key;
            }
            else
            {
                Move(target, track, time);
            }
        }
    }

    private static void Move(SceneObject target, ClipTrack track, float time)
    {
        var value = track.At(time);
        switch (track.Property)
        {
            case ClipProperty.Place:
                target.LocalPosition = new(value.X, value.Y, target.LocalPosition.Z);
                break;
            case ClipProperty.Turn:
                target.LocalAngle = value.X;
                break;
            case ClipProperty.Scale:
                target.LocalScale = value.AsVector3();
                break;
            case ClipProperty.Color:
                target.Get<Visual>()?.Color = Tint.FromVector(value);
                break;
            case ClipProperty.Alpha when target.Get<OpacityGroup>() is { } group:
                group.Alpha = value.X;
                break;
            case ClipProperty.Alpha:
                target.Get<Visual>()?.Alpha = value.X;
                break;
        }
    }

    private static void Switch(SceneObject target, ClipProperty property, in ClipKey key)
    {
        switch (property)
        {
            case ClipProperty.Active:
                target.Active = key.Value.X > 0;
                break;
            case ClipProperty.Order:
                target.Get<Visual>()?.SortingOrder = (int)key.Value.X;
                break;
            case ClipProperty.Picture:
                target.Get<PictureVisual>()?.PictureName = key.Text;
                break;
        }
    }
}
