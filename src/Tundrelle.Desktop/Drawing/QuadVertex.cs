/*
 * Describes one corner of a quad as the graphics card reads it, in 20 packed bytes. The
 * declaration repeats the fields' order and sizes as offsets 0, 8 and 12, so both must change
 * together.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Tundrelle.Desktop.Drawing;

[StructLayout(LayoutKind.Sequential, Pack = 1)]
internal struct QuadVertex : IVertexType
{
    public Vector2 Position;
    public uint Color;
    public Vector2 Texture;

    public static readonly VertexDeclaration Declaration = new(
        new VertexElement(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
        new VertexElement(8, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(12, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0));

    readonly VertexDeclaration IVertexType.VertexDeclaration => Declaration;
}
