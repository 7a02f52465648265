using System.Numerics;
using System.Runtime.InteropServices;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Engine.Visuals;

/// <summary>Something to draw.</summary>
/// <param name="Visual">What it is.</param>
/// <param name="Opacity">What the opacity groups above it leave of it; its own colour comes on top.</param>
/// <param name="Clip">The number in <see cref="DrawOrder.Clips"/> of the area outside of which it does not show; -1 for none.</param>
public readonly record struct DrawItem(Visual Visual, float Opacity, int Clip);

/// <summary>An upright area of the scene.</summary>
public readonly record struct ClipArea(Vector2 Min, Vector2 Max)
{
    public bool Contains(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X <= Max.X && point.Y <= Max.Y;
}

/// <summary>
/// Everything that shows, the farthest first. What has an order of its own comes before all; then windows by their place
/// among their siblings; inside a window the render layers, background, board, then screen elements; then the sorting
/// order, the depth and at last the place in the tree. What lies outside of all windows goes with the lowest that shows.
/// </summary>
public sealed class DrawOrder
{
    private const int BackgroundLayer = 13;
    private const int ScreenLayer = 5;
    private const int FlightLayer = 9;

    private readonly World _world;
    private readonly List<DrawItem> _found = [];
    private readonly List<UInt128> _keys = [];
    private readonly List<DrawItem> _sorted = [];
    private readonly List<ClipArea> _clips = [];
    private int _windows;

    internal DrawOrder(World world) => _world = world;

    /// <summary>The areas that masks leave open, as of the last <see cref="Read"/>.</summary>
    public ReadOnlySpan<ClipArea> Clips => CollectionsMarshal.AsSpan(_clips);

    /// <summary>What holds for an object and is passed on to those below it.</summary>
    private record struct Surroundings(int Window, SortingLayer Layer, int Order, float Opacity, int Clip);

    /// <summary>Collects and sorts anew; the result is good until the next call.</summary>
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
        // By now all components are seen, whatever their order, and what they say holds for the object itself too.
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

    /// <summary>One number that says it all, the most important part first; the last part is the number in the list.</summary>
    private static UInt128 KeyOf(Visual visual, SceneObject thing, in Surroundings around, int number)
    {
        var layer = visual.SortingLayer == SortingLayer.Default ? around.Layer : visual.SortingLayer;
        ulong high = (ulong)layer;
        high = high << 8 | (uint)Math.Clamp(around.Order + 128, 0, 255);
        high = high << 16 | (uint)around.Window;
        high = high << 2 | thing.Layer switch { BackgroundLayer => 0u, ScreenLayer or FlightLayer => 2u, _ => 1u };
        high = high << 16 | (uint)Math.Clamp(visual.SortingOrder + 32768, 0, 65535);
        return new UInt128(high, (ulong)FarFirst(thing.Depth) << 32 | (uint)number);
    }

    /// <summary>Whole numbers in the order of depths, the largest depth first.</summary>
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
