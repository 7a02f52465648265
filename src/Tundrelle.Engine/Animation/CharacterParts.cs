using System.Numerics;
using System.Xml.Linq;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine.Animation;

/// <summary>A piece of a character.</summary>
/// <param name="Picture">"" for a joint without a picture.</param>
/// <param name="On">The index of the parent part, or -1.</param>
/// <param name="Joint">
/// The picture's pivot, from the upper left corner of the character's frame. If null, the picture covers the whole frame and
/// its own pivot is the joint.
/// </param>
internal sealed record CharacterPart(string Name, string Picture, int On, Vector2? Joint)
{
    public float Turn { get; init; }

    public Vector2 Scale { get; init; } = Vector2.One;

    /// <summary>Its parent moves it, but neither turns nor stretches it: a gondola, a bell.</summary>
    public bool Hangs { get; init; }
}

/// <summary>The parts of a character in drawing order, back to front.</summary>
internal sealed class CharacterParts
{
    private CharacterParts(CharacterPart[] all)
    {
        All = all;
        ByDepth = [.. Enumerable.Range(0, all.Length).OrderBy(Depth)];
    }

    public CharacterPart[] All { get; }

    /// <summary>The parts' indices, ordered so that each parent comes before its children.</summary>
    public int[] ByDepth { get; }

    public int IndexOf(string name) => Array.FindIndex(All, part => part.Name == name);

    public static CharacterParts Read(XElement element)
    {
        var elements = element.Elements("part").ToList();
        var names = elements.ConvertAll(static part => ClipReader.TextOf(part, "name"));
        return new CharacterParts([.. elements.Select(Part)]);

        CharacterPart Part(XElement part, int index)
        {
            int on = (string?)part.Attribute("on") is not { } name ? -1 : names.IndexOf(name) is var found and >= 0
                ? found : throw new FormatException($"there is no part '{name}' to hang on");
            return new CharacterPart(names[index], (string?)part.Attribute("picture") ?? "", on,
                (string?)part.Attribute("joint") is { } joint ? (Vector2)ValueText.Read(typeof(Vector2), joint) : null)
            {
                Turn = (float?)part.Attribute("turn") ?? 0,
                Scale = (string?)part.Attribute("scale") is { } scale ? (Vector2)ValueText.Read(typeof(Vector2), scale) : Vector2.One,
                Hangs = (bool?)part.Attribute("hangs") ?? false,
            };
        }
    }

    private int Depth(int part)
    {
        int depth = 0;
        for (int at = All[part].On; at >= 0; at = All[at].On)
        {
            if (++depth > All.Length)
                throw new FormatException($"the part '{All[part].Name}' hangs on itself");
        }
        return depth;
    }
}
