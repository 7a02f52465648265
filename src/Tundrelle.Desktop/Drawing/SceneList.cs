/*
 * Walks a tree of scene objects, parents before children, and lists the running visuals by layer,
 * then order, then the sequence in which they were met. Both lists grow in step, since sorting the
 * keys moves the drawn items along.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Visuals;

namespace Tundrelle.Desktop.Drawing;

readonly record struct Drawn(Visual Visual, float Alpha, Mask? Mask);

/// <summary>Everything in a scene that shows, in the order of drawing.</summary>
sealed class SceneList
{
    private readonly List<Drawn> _drawn = [];
    private readonly List<(SortingLayer, int, int)> _keys = [];

    /// <summary>
    /// The span lies over a list that the next call clears and refills, so use it before then.
    /// </summary>
    public ReadOnlySpan<Drawn> Collect(SceneObject root)
    {
        _drawn.Clear();
        _keys.Clear();
        Collect(root, 1, null);
        var drawn = CollectionsMarshal.AsSpan(_drawn);
        CollectionsMarshal.AsSpan(_keys).Sort(drawn);
        return drawn;
    }

    private void Collect(SceneObject from, float alpha, Mask? mask)
    {
        if (!from.IsActiveInScene)
            return;
        foreach (var component in from.Components)
        {
            if (component is OpacityGroup { Enabled: true } group)
                alpha *= group.Alpha;
            else if (component is Visual { IsRunning: true } visual)
            {
                // The running count breaks ties, as the sort is not stable.
                _keys.Add((visual.SortingLayer, visual.SortingOrder, _keys.Count));
                _drawn.Add(new Drawn(visual, alpha, mask));
            }
        }
        // Set after the object's own visuals, so a mask affects only descendants, and the nearest
        // one wins.
        mask = from.Get<Mask>() ?? mask;
        foreach (var child in from.Children)
            Collect(child, alpha, mask);
    }
}
