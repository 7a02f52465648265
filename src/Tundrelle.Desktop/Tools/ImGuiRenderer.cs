using System.Runtime.InteropServices;
using ImGuiNET;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Tundrelle.Desktop.Drawing;
using Vector2 = System.Numerics.Vector2;

namespace Tundrelle.Desktop.Tools;

/// <summary>Holds Dear ImGui's fonts and its last frame, and draws that frame with MonoGame.</summary>
internal sealed unsafe class ImGuiRenderer(GraphicsDevice device, string fontFile) : IDisposable
{
    private const nint FontTexture = 1;

    private readonly VertexDeclaration _layout = new(
        sizeof(ImDrawVert),
        new VertexElement(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
        new VertexElement(8, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0),
        new VertexElement(16, VertexElementFormat.Color, VertexElementUsage.Color, 0));

    private readonly BasicEffect _effect = new(device) { TextureEnabled = true, VertexColorEnabled = true };
    private readonly RasterizerState _clipping = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    private readonly SamplerState _sampler = QuadBatch.NewSampler();
    private readonly List<Texture2D> _pictures = [];
    private readonly List<Call> _calls = [];
    private readonly List<ushort> _indices = [];
    private List<ImDrawVert> _vertices = [];
    private List<ImDrawVert> _before = [];
    private ImDrawVert[] _vertexUpload = [];
    private ushort[] _indexUpload = [];
    private DynamicVertexBuffer? _vertexBuffer;
    private DynamicIndexBuffer? _indexBuffer;
    private Texture2D? _font;
    private float _scale;
    private Vector2 _corner;

    private readonly record struct Call(Texture2D Texture, Rectangle Clip, int FirstVertex, int FirstIndex, int Triangles);

    public ImFontPtr HeadingFont { get; private set; }

    public ImFontPtr SmallFont { get; private set; }

    /// <summary>Call it before ImGui's frame begins.</summary>
    /// <param name="scale">Pixels per GUI unit; the fonts are rasterised anew when it changes.</param>
    /// <param name="corner">The pixel of the GUI's origin.</param>
    public void BeginFrame(float scale, Vector2 corner)
    {
        _pictures.Clear();
        _corner = corner;
        if (scale != _scale)
            BuildFonts(_scale = scale);
    }

    /// <summary>The id under which ImGui can draw a texture with premultiplied alpha in this frame.</summary>
    public nint IdOf(Texture2D texture)
    {
        if (!_pictures.Contains(texture))
            _pictures.Add(texture);
        return FontTexture + 1 + _pictures.IndexOf(texture);
    }

    /// <summary>Copies the finished frame; false when it looks like the last one.</summary>
    public bool EndFrame(ImDrawDataPtr frame)
    {
        (_vertices, _before) = (_before, _vertices);
        _vertices.Clear();
        _indices.Clear();
        _calls.Clear();
        for (int i = 0; i < frame.CmdListsCount; i++)
            Take(frame.CmdListsRange[i]);
        return !BytesOf(_vertices).SequenceEqual(BytesOf(_before));
    }

    public void Show()
    {
        if (_calls.Count == 0)
            return;
        Upload();
        var (screen, scissor, rasterizer) = (device.Viewport.Bounds, device.ScissorRectangle, device.RasterizerState);
        _effect.World = Matrix.CreateScale(_scale, _scale, 1) * Matrix.CreateTranslation(_corner.X, _corner.Y, 0);
        _effect.Projection = Matrix.CreateOrthographicOffCenter(screen, -1, 1);
        (device.RasterizerState, device.DepthStencilState, device.SamplerStates[0]) = (_clipping, DepthStencilState.None, _sampler);
        foreach (var call in _calls)
        {
            device.ScissorRectangle = Rectangle.Intersect(call.Clip, screen);
            device.BlendState = call.Texture == _font ? BlendState.NonPremultiplied : BlendState.AlphaBlend;
            _effect.Texture = call.Texture;
            _effect.CurrentTechnique.Passes[0].Apply();
            device.DrawIndexedPrimitives(PrimitiveType.TriangleList, call.FirstVertex, call.FirstIndex, call.Triangles);
        }
        (device.ScissorRectangle, device.RasterizerState) = (scissor, rasterizer);
    }

    public void Dispose()
    {
        foreach (var resource in new GraphicsResource?[] { _layout, _effect, _clipping, _sampler, _vertexBuffer, _indexBuffer, _font })
            resource?.Dispose();
    }

    private static Span<byte> BytesOf<T>(List<T> items) where T : struct => MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(items));

    private void Take(ImDrawListPtr list)
    {
        for (int i = 0; i < list.CmdBuffer.Size; i++)
        {
            var command = list.CmdBuffer[i];
            if (command.ElemCount == 0)
                continue;
            var clip = command.ClipRect * _scale + new System.Numerics.Vector4(_corner, _corner.X, _corner.Y);
            _calls.Add(new(
                command.TextureId == FontTexture ? _font! : _pictures[(int)(command.TextureId - FontTexture - 1)],
                new Rectangle((int)clip.X, (int)clip.Y, (int)MathF.Ceiling(clip.Z) - (int)clip.X, (int)MathF.Ceiling(clip.W) - (int)clip.Y),
                _vertices.Count + (int)command.VtxOffset, _indices.Count + (int)command.IdxOffset, (int)command.ElemCount / 3));
        }
        _vertices.AddRange(new ReadOnlySpan<ImDrawVert>((void*)list.VtxBuffer.Data, list.VtxBuffer.Size));
        _indices.AddRange(new ReadOnlySpan<ushort>((void*)list.IdxBuffer.Data, list.IdxBuffer.Size));
    }

    private void Upload()
    {
        if (_vertexBuffer is null || _vertexBuffer.VertexCount < _vertices.Count)
        {
            _vertexBuffer?.Dispose();
            _vertexBuffer = new DynamicVertexBuffer(device, _layout, 2 * _vertices.Count, BufferUsage.WriteOnly);
            _vertexUpload = new ImDrawVert[_vertexBuffer.VertexCount];
        }
        if (_indexBuffer is null || _indexBuffer.IndexCount < _indices.Count)
        {
            _indexBuffer?.Dispose();
            _indexBuffer = new DynamicIndexBuffer(device, IndexElementSize.SixteenBits, 2 * _indices.Count, BufferUsage.WriteOnly);
            _indexUpload = new ushort[_indexBuffer.IndexCount];
        }
        _vertices.CopyTo(_vertexUpload);
        _indices.CopyTo(_indexUpload);
        _vertexBuffer.SetData(_vertexUpload, 0, _vertices.Count, SetDataOptions.Discard);
        _indexBuffer.SetData(_indexUpload, 0, _indices.Count, SetDataOptions.Discard);
        device.SetVertexBuffer(_vertexBuffer);
        device.Indices = _indexBuffer;
    }

    private void BuildFonts(float scale)
    {
        var io = ImGui.GetIO();
        io.Fonts.Clear();
        Add(Theme.LetterSize);
        (HeadingFont, SmallFont) = (Add(Theme.HeadingSize), Add(Theme.SmallSize));
        io.FontGlobalScale = 1 / scale;
        io.Fonts.GetTexDataAsRGBA32(out byte* pixels, out int width, out int height);
        _font?.Dispose();
        _font = new Texture2D(device, width, height);
        _font.SetData(new ReadOnlySpan<byte>(pixels, 4 * width * height).ToArray());
        io.Fonts.SetTexID(FontTexture);
        io.Fonts.ClearTexData();

        ImFontPtr Add(float size) => io.Fonts.AddFontFromFileTTF(fontFile, size * scale, null, io.Fonts.GetGlyphRangesCyrillic());
    }
}
