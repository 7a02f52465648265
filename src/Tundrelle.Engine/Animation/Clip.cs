using Tundrelle.Engine.Binding;

namespace Tundrelle.Engine.Animation;

/// <summary>A movement with a name: how some parts change over time, and what is called meanwhile. It never changes.</summary>
public sealed class Clip
{
    internal Clip(ClipSheet sheet, string name)
    {
        Sheet = sheet;
        Name = name;
    }

    /// <summary>The file that the clip stands in, with its companions.</summary>
    public ClipSheet Sheet { get; }

    public string Name { get; }

    public float Seconds { get; internal set; }

    /// <summary>Begins again at its end unless who plays it says otherwise.</summary>
    public bool Loops { get; internal set; }

    /// <summary>In the order of time.</summary>
    public IReadOnlyList<ClipCall> Calls { get; internal set; } = [];

    internal ClipTrack[] Tracks { get; set; } = [];

    public override string ToString() => $"{Sheet.Name}/{Name}";
}

/// <summary>A bound method that a clip calls at a moment.</summary>
/// <param name="Line">Where the sheet's file says so.</param>
public readonly record struct ClipCall(float Time, BoundCall Call, int Line);
