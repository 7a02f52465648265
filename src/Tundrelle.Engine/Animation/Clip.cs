using Tundrelle.Engine.Binding;

namespace Tundrelle.Engine.Animation;

/// <summary>A named, immutable animation: keyframed tracks and timed calls.</summary>
public sealed class Clip
{
    internal Clip(ClipSheet sheet, string name)
    {
        Sheet = sheet;
        Name = name;
    }

    /// <summary>The sheet that defines the clip.</summary>
    public ClipSheet Sheet { get; }

    public string Name { get; }

    public float Seconds { get; internal set; }

    /// <summary>Loops by default; the caller can override this.</summary>
    public bool Loops { get; internal set; }

    /// <summary>Moves so little that it is shown only in <see cref="World.IsCalmStep">calm steps</see>.</summary>
    public bool IsCalm { get; internal set; }

    /// <summary>How long a character takes from its last pose into this clip.</summary>
    public float Blend { get; internal set; } = 0.12f;

    /// <summary>Sorted by time.</summary>
    public IReadOnlyList<ClipCall> Calls { get; internal set; } = [];

    internal ClipTrack[] Tracks { get; set; } = [];

    public override string ToString() => $"{Sheet.Name}/{Name}";
}

/// <summary>A bound method that a clip calls at a given time.</summary>
/// <param name="Line">The line in the sheet's file, for error messages.</param>
public readonly record struct ClipCall(float Time, BoundCall Call, int Line);
