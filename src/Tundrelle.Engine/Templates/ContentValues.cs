using Tundrelle.Engine.Animation;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Sounds;
using Tundrelle.Engine.Text;

namespace Tundrelle.Engine.Templates;

/// <summary>Parses the property values of templates, including references to other content.</summary>
internal sealed class ContentValues(PictureIndex pictures, SoundIndex sounds, ClipLibrary clips, TextStyles styles)
{
    public object Read(Type type, string text)
    {
        if (type == typeof(Picture))
            return pictures.Find(text) ?? throw new FormatException($"there is no picture '{text}'");
        if (type == typeof(SoundClip))
            return sounds.Find(text) ?? throw new FormatException($"there is no sound '{text}'");
        if (type == typeof(Clip))
            return clips.FindClip(text) ?? throw new FormatException($"there is no clip '{text}'; write sheet/clip");
        if (type == typeof(ClipSheet))
            return clips.Find(text) ?? throw new FormatException($"there is no sheet of clips '{text}'");
        if (type == typeof(TextStyle))
            return styles.Find(text);
        if (type == typeof(Tint) || type == typeof(Tint?))
            return styles.Colors.Find(text);
        return ValueText.Read(type, text);
    }
}
