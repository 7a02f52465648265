using System.Numerics;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;
using ScreenRectangle = Microsoft.Xna.Framework.Rectangle;

namespace Tundrelle.Desktop.Drawing;

/// <summary>
/// Collects the pictures of a frame and draws them with few calls. A picture joins an earlier group of the same
/// texture when nothing drawn in between touches it, so labels over many buttons still make two groups.
/// </summary>
internal sealed class QuadBatch : IDisposable
{
    private const int QuadsPerCall = ushort.MaxValue / 4;
    private const int LookBack = 12;

    /// <summary>Enough for the map, so that the buffers do not grow while it scrolls.</summary>
    private const int UsualQuads = 4096;

    /// <summary>
    /// The look is encoded in the texture coordinates, as this offset in u per look. Making it a state of the group would split
    /// the board's batch wherever a candy flashes.
    /// </summary>
    private const int LookStep = 2;

    private record struct Group(Texture2D Texture, ScreenRectangle Clip, TileMask Covered, int Count, int First);

    private readonly GraphicsDevice _device;
    private readonly SpriteEffect _sprites;
    private readonly Effect _looks;
    private readonly IndexBuffer _indices;
    private readonly SamplerState _sampler = NewSampler();
    private readonly RasterizerState _clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    private List<Group> _groups = [];
    private List<Group> _lastGroups = [];
    private DynamicVertexBuffer? _buffer;
    private QuadVertex[] _quads = new QuadVertex[4 * UsualQuads];
    private QuadVertex[] _sorted = [];
    private int[] _groupOf = new int[UsualQuads];
    private QuadVertex[] _lastSorted = [];
    private int _count;
    private int _lastCount;
    private bool _hasEnded;
    private ScreenRectangle _whole;
    private ScreenRectangle _clip;
    private Vector2 _screen;

    public QuadBatch(GraphicsDevice device)
    {
        _device = device;
        _sprites = new SpriteEffect(device);
        _looks = PixelShader.Create(device, """
            float look = floor(uv.x / 2.0 + 0.25);
            vec4 color = Sample(vec2(uv.x - 2.0 * look, uv.y));
            color = tint * vec4(look == 2.0 ? color.aaa : color.rgb, color.a);
            gl_FragColor = vec4(look == 1.0 ? vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))) : color.rgb, color.a);
            """);
        _indices = new IndexBuffer(device, IndexElementSize.SixteenBits, 6 * QuadsPerCall, BufferUsage.WriteOnly);
        _indices.SetData(Indices());
    }

    /// <summary>The draw calls of the last frame.</summary>
    public int Calls { get; private set; }

    /// <summary>Begins a frame, or the current one anew.</summary>
    public void Begin(int width, int height)
    {
        _screen = new Vector2(width, height);
        if (_hasEnded)
        {
            (_groups, _lastGroups) = (_lastGroups, _groups);
            (_sorted, _lastSorted) = (_lastSorted, _sorted);
            _lastCount = _count;
            _hasEnded = false;
        }
        _count = 0;
        _groups.Clear();
        _clip = _whole = new ScreenRectangle(0, 0, width, height);
    }

    /// <summary>Limits what follows to a part of the screen, given in pixels.</summary>
    public void Clip(ScreenRectangle part) => _clip = ScreenRectangle.Intersect(part, _whole);

    /// <summary>Does a box, given in its own units, touch the part of the screen that is being drawn?</summary>
    public bool IsSeen(in Matrix3x2 place, Vector2 min, Vector2 size)
    {
        var (least, most) = Bounds(place, min, size);
        return IsSeen(least, most);
    }

    /// <summary>Does a box lie on the screen or less than a screen's length from it?</summary>
    public bool IsNear(in Matrix3x2 place, Vector2 min, Vector2 size)
    {
        var (least, most) = Bounds(place, min, size);
        return most.X > -_screen.X && least.X < 2 * _screen.X && most.Y > -_screen.Y && least.Y < 2 * _screen.Y;
    }

    /// <summary>Draws a part of a texture.</summary>
    /// <param name="place">From the picture's own units to pixels of the screen.</param>
    /// <param name="shape">The rectangle it fills, in its own units. The part's upper edge lies on its top, whichever way y runs.</param>
    /// <param name="part">The part of the texture, from 0 to 1.</param>
    /// <param name="color">Premultiplied, as 0xAABBGGRR; alpha 0 adds light.</param>
    public void Draw(Texture2D texture, in Matrix3x2 place, Box shape, Box part, uint color, PixelLook look = PixelLook.Plain)
    {
        var origin = Vector2.Transform(new Vector2(shape.Left, shape.Top), place);
        var across = new Vector2(place.M11, place.M12) * (shape.Right - shape.Left);
        var down = new Vector2(place.M21, place.M22) * (shape.Bottom - shape.Top);
        Draw(texture, origin, origin + across, origin + across + down, origin + down, part, color, look);
    }

    /// <summary>Draws a part of a texture between four corners in pixels, clockwise from the top left.</summary>
    public void Draw(Texture2D texture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Box part, uint color, PixelLook look = PixelLook.Plain) =>
        Draw(texture, a, b, c, d, part, color, color, look);

    /// <summary>Draws with a colour gradient from left to right.</summary>
    public void Draw(Texture2D texture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Box part, uint left, uint right, PixelLook look = PixelLook.Plain)
    {
        var quad = Add(texture, Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        if (quad.IsEmpty)
            return;
        int shift = LookStep * (int)look;
        part = part with { Left = part.Left + shift, Right = part.Right + shift };
        quad[0] = new QuadVertex { Position = a, Color = left, Texture = new Vector2(part.Left, part.Top) };
        quad[1] = new QuadVertex { Position = b, Color = right, Texture = new Vector2(part.Right, part.Top) };
        quad[2] = new QuadVertex { Position = c, Color = right, Texture = new Vector2(part.Right, part.Bottom) };
        quad[3] = new QuadVertex { Position = d, Color = left, Texture = new Vector2(part.Left, part.Bottom) };
    }

    /// <summary>Draws a triangle, with a place in the texture for each corner.</summary>
    public void DrawTriangle(Texture2D texture, Vector2 a, Vector2 b, Vector2 c, Vector2 partA, Vector2 partB, Vector2 partC, uint color, PixelLook look)
    {
        var quad = Add(texture, Vector2.Min(Vector2.Min(a, b), c), Vector2.Max(Vector2.Max(a, b), c));
        if (quad.IsEmpty)
            return;
        var shift = new Vector2(LookStep * (int)look, 0);
        quad[0] = new QuadVertex { Position = a, Color = color, Texture = partA + shift };
        quad[1] = new QuadVertex { Position = b, Color = color, Texture = partB + shift };
        quad[2] = quad[3] = new QuadVertex { Position = c, Color = color, Texture = partC + shift };
    }

    /// <summary>Ends the frame, which can then be shown any number of times. False when it equals the last one.</summary>
    public bool End()
    {
        if (_sorted.Length < _quads.Length)
            _sorted = new QuadVertex[_quads.Length];
        Sort();
        _hasEnded = true;
        return _count != _lastCount
            || !CollectionsMarshal.AsSpan(_groups).SequenceEqual(CollectionsMarshal.AsSpan(_lastGroups))
            || !MemoryMarshal.AsBytes(_sorted.AsSpan(0, 4 * _count)).SequenceEqual(MemoryMarshal.AsBytes(_lastSorted.AsSpan(0, 4 * _count)));
    }

    /// <summary>Sends the frame to the graphics card.</summary>
    public void Show()
    {
        Calls = 0;
        if (_count == 0)
            return;
        if (_buffer is null || _buffer.VertexCount < _quads.Length)
        {
            _buffer?.Dispose();
            _buffer = new DynamicVertexBuffer(_device, QuadVertex.Declaration, _quads.Length, BufferUsage.WriteOnly);
        }
        _buffer.SetData(_sorted, 0, 4 * _count, SetDataOptions.Discard);
        _device.BlendState = BlendState.AlphaBlend;
        _device.DepthStencilState = DepthStencilState.None;
        _device.SamplerStates[0] = _sampler;
        _device.SetVertexBuffer(_buffer);
        _device.Indices = _indices;
        // The first sets the vertex shader, which the second lacks; the second then replaces the pixel shader.
        _sprites.CurrentTechnique.Passes[0].Apply();
        _looks.CurrentTechnique.Passes[0].Apply();
        foreach (ref readonly var group in CollectionsMarshal.AsSpan(_groups))
            Draw(group);
    }

    /// <summary>For pictures. The bias selects a smaller mipmap only when a picture shrinks to less than half.</summary>
    public static SamplerState NewSampler() => new()
    {
        Filter = TextureFilter.LinearMipPoint,
        AddressU = TextureAddressMode.Clamp,
        AddressV = TextureAddressMode.Clamp,
        MaxMipLevel = TexturePixels.Mipmaps,
        MipMapLevelOfDetailBias = -.5f,
    };

    public void Dispose()
    {
        _buffer?.Dispose();
        _indices.Dispose();
        _clipped.Dispose();
        _sampler.Dispose();
        _looks.Dispose();
        _sprites.Dispose();
    }

    /// <summary>Reserves the vertices of a quad with these bounds; empty if it is out of view.</summary>
    private Span<QuadVertex> Add(Texture2D texture, Vector2 least, Vector2 most)
    {
        if (!IsSeen(least, most))
            return [];
        int group = GroupFor(texture, TileMask.Of(least.X / _screen.X, least.Y / _screen.Y, most.X / _screen.X, most.Y / _screen.Y));
        if (_count == _groupOf.Length)
            Grow();
        _groupOf[_count] = group;
        return _quads.AsSpan(4 * _count++, 4);
    }

    /// <summary>The corners of the upright box around a turned one.</summary>
    public static (Vector2 Least, Vector2 Most) Bounds(in Matrix3x2 place, Vector2 min, Vector2 size)
    {
        var centre = Vector2.Transform(min + size / 2, place);
        var reach = (Vector2.Abs(new Vector2(place.M11, place.M12) * size.X) + Vector2.Abs(new Vector2(place.M21, place.M22) * size.Y)) / 2;
        return (centre - reach, centre + reach);
    }

    private bool IsSeen(Vector2 least, Vector2 most) =>
        most.X > _clip.Left && least.X < _clip.Right && most.Y > _clip.Top && least.Y < _clip.Bottom;

    private int GroupFor(Texture2D texture, TileMask covered)
    {
        var groups = CollectionsMarshal.AsSpan(_groups);
        for (int i = groups.Length - 1; i >= 0 && i >= groups.Length - LookBack; i--)
        {
            ref var group = ref groups[i];
            if (group.Texture == texture && group.Clip == _clip)
            {
                group.Covered = group.Covered.With(covered);
                group.Count++;
                return i;
            }
            if (group.Covered.Touches(covered))
                break;
        }
        _groups.Add(new Group(texture, _clip, covered, 1, 0));
        return _groups.Count - 1;
    }

    /// <summary>Sorts the quads by group, keeping their order within each.</summary>
    private void Sort()
    {
        var groups = CollectionsMarshal.AsSpan(_groups);
        int first = 0;
        for (int i = 0; i < groups.Length; i++)
        {
            groups[i].First = first;
            first += groups[i].Count;
            groups[i].Count = 0;
        }
        for (int i = 0; i < _count; i++)
        {
            ref var group = ref groups[_groupOf[i]];
            int at = group.First + group.Count++;
            _quads.AsSpan(4 * i, 4).CopyTo(_sorted.AsSpan(4 * at, 4));
        }
    }

    private void Draw(in Group group)
    {
        _device.RasterizerState = group.Clip == _whole ? RasterizerState.CullNone : _clipped;
        _device.ScissorRectangle = group.Clip;
        _device.Textures[0] = group.Texture;
        for (int done = 0; done < group.Count; done += QuadsPerCall)
        {
            int now = Math.Min(QuadsPerCall, group.Count - done);
            _device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 4 * (group.First + done), 0, 2 * now);
            Calls++;
        }
    }

    private void Grow()
    {
        Array.Resize(ref _groupOf, 2 * _groupOf.Length);
        Array.Resize(ref _quads, 2 * _quads.Length);
    }

    private static ushort[] Indices()
    {
        ushort[] indices = new ushort[6 * QuadsPerCall];
        for (int quad = 0; quad < QuadsPerCall; quad++)
        {
            int at = 6 * quad, corner = 4 * quad;
            indices[at] = indices[at + 3] = (ushort)corner;
            indices[at + 1] = (ushort)(corner + 1);
            indices[at + 2] = indices[at + 4] = (ushort)(corner + 2);
            indices[at + 5] = (ushort)(corner + 3);
        }
        return indices;
    }
}
