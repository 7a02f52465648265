using System.Numerics;
using System.Runtime.InteropServices;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Visuals;

/// <summary>Something to draw.</summary>
/// <param name="Visual">The visual to draw.</param>
/// <param name="Opacity">The product of the opacity groups above it, without its own alpha.</param>
/// <param name="Clip">The index of its clip area in <see cref="DrawOrder.Clips"/>; -1 for none.</param>
public readonly record struct DrawItem(Visual Visual, float Opacity, int Clip);

/// <summary>An axis-aligned area in world space.</summary>
public readonly record struct ClipArea(Vector2 Min, Vector2 Max)
{
    public bool Contains(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X <= Max.X && point.Y <= Max.Y;
}

/// <summary>
/// Sorts all visuals back to front. The keys, most significant first: sorting layer, <see cref="OwnOrder"/>, the window's
/// sibling index, render layer (background, board, screen), sorting order, depth, tree order. Visuals outside all windows sort
/// with the lowest active window.
/// </summary>
public sealed class DrawOrder
{
    private readonly World _world;
    private readonly List<DrawItem> _found = [];
    private readonly List<UInt128> _keys = [];
    private readonly List<DrawItem> _sorted = [];
    private readonly List<ClipArea> _clips = [];
    private int _windows;

    internal DrawOrder(World world) => _world = world;

    /// <summary>The clip areas of masks, as of the last <see cref="Read"/>.</summary>
    public ReadOnlySpan<ClipArea> Clips => CollectionsMarshal.AsSpan(_clips);

    /// <summary>The state that an object passes on to its descendants.</summary>
    private record struct Surroundings(int Window, SortingLayer Layer, int Order, float Opacity, int Clip);

    /// <summary>Collects and sorts the visuals; the result is valid until the next call.</summary>
    public ReadOnlySpan<DrawItem> Read()
    {
        _found.Clear();
        _keys.Clear();
        _clips.Clear();
        _windows = 0;
        Collect(_world.Root, new Surroundings(Window: 0, SortingLayer.Default, Order: 0, Opacity: 1, Clip: -1));
        var keys = CollectionsMarshal.AsSpan(_keys);
        keys.Sort();
        CollectionsMarshal.SetCount(_sorted, _found.Count);
        var sorted = CollectionsMarshal.AsSpan(_sorted);
        for (int i = 0; i < sorted.Length; i++)
            sorted[i] = _found[(int)(uint)keys[i]];
        return sorted;
    }

    private void Collect(SceneObject thing, Surroundings around)
    {
        bool holdsWindows = false;
        int first = _found.Count;
        foreach (var component in thing.ComponentList)
        {
            if (!component.IsRunning)
                continue;
            switch (component)
            {
                case Visual visual:
                    _found.Add(new DrawItem(visual, around.Opacity, around.Clip));
                    break;
                case OpacityGroup group:
                    around.Opacity *= group.Alpha;
                    break;
                case Mask:
                    around.Clip = AddClip(thing, around.Clip);
                    break;
                case OwnOrder own:
                    (around.Layer, around.Order) = (own.Layer, own.Order);
                    break;
                case Overlay:
                    (around.Order, around.Clip) = (around.Order + 1, -1);
                    break;
                case Canvas { FitsView: true }:
                    holdsWindows = true;
                    break;
            }
        }
        // Masks, groups and orders apply to the object's own visuals too, whatever the order of its components.
        for (int i = first; i < _found.Count; i++)
        {
            var visual = _found[i].Visual;
            _found[i] = new DrawItem(visual, around.Opacity, around.Clip);
            _keys.Add(KeyOf(visual, thing, around, i));
        }
        foreach (var child in thing.ChildList)
        {
            if (!child.IsActiveInScene)
                continue;
            if (holdsWindows)
                around.Window = _windows++;
            Collect(child, around);
        }
    }

    /// <summary>Packs the sort keys into one number, most significant first; the lowest bits are the index in the list.</summary>
    private static UInt128 KeyOf(Visual visual, SceneObject thing, in Surroundings around, int number)
    {
        var layer = visual.SortingLayer == SortingLayer.Default ? around.Layer : visual.SortingLayer;
        ulong high = (ulong)layer;
        high = high << 8 | (uint)Math.Clamp(around.Order + 128, 0, 255);
        high = high << 16 | (uint)around.Window;
        high = high << 2 | thing.Layer switch { Layers.Background => 0u, Layers.Screens or Layers.Flights => 2u, _ => 1u };
        high = high << 16 | (uint)Math.Clamp(visual.SortingOrder + 32768, 0, 65535);
        return new UInt128(high, (ulong)FarFirst(thing.Depth) << 32 | (uint)number);
    }

    /// <summary>Maps a depth to an integer that sorts the largest depth first.</summary>
    private static uint FarFirst(float depth)
    {
        // Adding 0 turns a negative zero into a plain one.
        uint bits = BitConverter.SingleToUInt32Bits(depth + 0f);
        return (bits & 0x8000_0000) != 0 ? bits : ~(bits | 0x8000_0000);
    }

    private int AddClip(SceneObject masked, int outer)
    {
        if (masked.Rect is not { } box)
            return outer;
        ref readonly var place = ref masked.WorldMatrix;
        var a = Vector2.Transform(box.Min, place);
        var b = Vector2.Transform(box.Max, place);
        var (min, max) = (Vector2.Min(a, b), Vector2.Max(a, b));
        if (outer >= 0)
            (min, max) = (Vector2.Max(min, _clips[outer].Min), Vector2.Min(max, _clips[outer].Max));
        _clips.Add(new ClipArea(min, max));
        return _clips.Count - 1;
    }
}
