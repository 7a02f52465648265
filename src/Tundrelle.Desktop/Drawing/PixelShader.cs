using System.Text;
using Microsoft.Xna.Framework.Graphics;

namespace Tundrelle.Desktop.Drawing;

/// <summary>
/// Wraps a plain GLSL pixel shader in the container that <see cref="Effect"/> reads, so that no shader compiler is
/// needed. The body sees <c>tint</c> and <c>Sample(uv)</c> and writes <c>gl_FragColor</c>, all premultiplied.
/// The container format is MonoGame's; a test catches changes when its version is updated.
/// </summary>
internal static class PixelShader
{
    private const byte ContainerVersion = 10;
    private const byte ProfileOpenGl = 0;
    private const byte Sampler2D = 0;

    private const string Head = """
        #ifdef GL_ES
        precision mediump float;
        #endif
        uniform sampler2D ps_s0;
        varying vec4 vFrontColor;
        varying vec4 vTexCoord0;
        #define uv vTexCoord0.xy
        #define tint vFrontColor
        #define Sample(place) texture2D(ps_s0, place)

        """;

    public static Effect Create(GraphicsDevice device, string body)
    {
        byte[] source = Encoding.ASCII.GetBytes($"{Head}void main()\n{{\n{body}\n}}\n");
        using var memory = new MemoryStream();
        using var container = new BinaryWriter(memory);
        container.Write("MGFX"u8);
        container.Write(ContainerVersion);
        container.Write(ProfileOpenGl);
        container.Write(Key(source));
        container.Write(0); // constant buffers
        container.Write(1); // shaders
        WriteShader(container, source);
        WriteTextureParameter(container);
        WriteTechnique(container);
        container.Write("MGFX"u8);
        container.Flush();
        return new Effect(device, memory.ToArray());
    }

    /// <summary>MonoGame caches effects by this key, so it must be unique for each shader.</summary>
    private static int Key(byte[] source)
    {
        int key = 17;
        foreach (byte value in source)
            key = key * 31 + value;
        return key;
    }

    private static void WriteShader(BinaryWriter container, byte[] source)
    {
        container.Write(false); // a pixel shader, not a vertex shader
        container.Write(source.Length);
        container.Write(source);
        container.Write((byte)1); // samplers
        container.Write(Sampler2D);
        container.Write((byte)0); // texture slot
        container.Write((byte)0); // sampler slot
        container.Write(false); // no sampler state of its own
        container.Write("ps_s0");
        container.Write((byte)0); // its parameter
        container.Write((byte)0); // constant buffers
        container.Write((byte)0); // vertex attributes
    }

    private static void WriteTextureParameter(BinaryWriter container)
    {
        container.Write(1); // parameters
        container.Write((byte)EffectParameterClass.Object);
        container.Write((byte)EffectParameterType.Texture2D);
        container.Write("Texture");
        container.Write(""); // semantic
        container.Write(0); // annotations
        container.Write((byte)0); // rows
        container.Write((byte)0); // columns
        container.Write(0); // elements
        container.Write(0); // members
    }

    /// <summary>One pass without a vertex shader, so the sprite effect's stays bound.</summary>
    private static void WriteTechnique(BinaryWriter container)
    {
        container.Write(1); // techniques
        container.Write("Technique");
        container.Write(0); // annotations
        container.Write(1); // passes
        container.Write("Pass");
        container.Write(0); // annotations
        container.Write(-1); // vertex shader
        container.Write(0); // pixel shader
        container.Write(false); // blend state
        container.Write(false); // depth state
        container.Write(false); // rasterizer state
    }
}
