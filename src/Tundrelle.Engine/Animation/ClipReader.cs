using System.Xml.Linq;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Templates;
using Tundrelle.Engine.Tweens;

namespace Tundrelle.Engine.Animation;

/// <summary>Reads a sheet of clips; content/clips/README.md describes the files.</summary>
internal sealed class ClipReader
{
    private readonly ClipSheet _sheet;

    private ClipReader(ClipSheet sheet) => _sheet = sheet;

    public static ClipSheet Read(string name, string file)
    {
        var sheet = new ClipSheet(name, file);
        if (ContentXml.Load(file, sheet.Faults) is { } root)
            new ClipReader(sheet).Read(root);
        return sheet;
    }

    private void Read(XElement root)
    {
        // Clips need the character's parts, states need the clips.
        Each(root, "character", element => _sheet.Parts = CharacterParts.Read(element));
        Each(root, "clip", ReadClip);
        Each(root, "state", ReadState);
        _sheet.Pictures.AddRange(root.Elements("character").Elements("part").Attributes("picture")
            .Select(static picture => (picture.Value, picture.LineOf())));
        foreach (var element in root.Elements())
        {
            if (element.Name.LocalName is not ("character" or "clip" or "state"))
                Report(element, $"'{element.Name}' should be character, clip or state");
        }
        Each(root, "state", ReadTransitions);
    }

    private void Each(XElement root, string name, Action<XElement> read)
    {
        foreach (var element in root.Elements(name))
            Try(element, () => read(element));
    }

    private void ReadClip(XElement element)
    {
        var clip = new Clip(_sheet, TextOf(element, "name"));
        if (!_sheet.Add(clip))
            throw new FormatException($"there are two clips '{clip.Name}'");
        clip.Loops = (bool?)element.Attribute("loops") ?? false;
        clip.IsCalm = (bool?)element.Attribute("calm") ?? false;
        clip.Blend = (float?)element.Attribute("blend") ?? clip.Blend;
        if ((string?)element.Attribute("reverse") is { } other)
        {
            TurnRound(clip, _sheet.Find(other) ?? throw new FormatException($"there is no clip '{other}' before this one"));
            return;
        }
        var tracks = new List<ClipTrack>();
        foreach (var keys in element.Elements("keys"))
            ReadKeys(keys, tracks);
        clip.Tracks = [.. tracks];
        clip.Calls = [.. element.Elements("call").Select(ReadCall).OrderBy(static call => call.Time)];
        clip.Seconds = (float?)element.Attribute("seconds")
            ?? tracks.Select(static track => track.Keys[^1].Time).DefaultIfEmpty().Max();
        foreach (var rounds in element.Elements("keys").Attributes("every"))
        {
            if (clip.Loops && Math.Abs(MathF.IEEERemainder(clip.Seconds, (float)rounds)) > 0.001f)
                Report(rounds, $"the clip's {clip.Seconds} seconds should be a multiple of {rounds.Value}, or it jumps when it begins again");
        }
    }

    private static void TurnRound(Clip clip, Clip other)
    {
        clip.Seconds = other.Seconds;
        clip.Tracks = [.. other.Tracks.Select(track => track.Reversed(other.Seconds))];
    }

    private static ClipCall ReadCall(XElement element)
        => new((float?)element.Attribute("at") ?? 0, BoundCall.Parse(TextOf(element, "method")), element.LineOf());

    private void ReadKeys(XElement element, List<ClipTrack> tracks)
    {
        string[] parts = ((string?)element.Attribute("of") ?? "").Split(',', StringSplitOptions.TrimEntries);
        int[] indices = Array.ConvertAll(parts, part => part.Length > 0 && _sheet.Parts is { } all ? all.IndexOf(part) : -1);
        foreach (var (part, index) in parts.Zip(indices))
        {
            if (index < 0 && part.Length > 0 && _sheet.Parts is not null)
                Report(element, $"the character has no part '{part}'");
        }
        var ease = (string?)element.Attribute("ease") is { } word ? (Ease)ValueText.Read(typeof(Ease), word) : Ease.InOutSine;
        float every = (float?)element.Attribute("every") ?? 0, phase = (float?)element.Attribute("phase") ?? 0;
        foreach (var attribute in element.Attributes())
        {
            if (attribute.Name.LocalName is "of" or "ease" or "every" or "phase")
                continue;
            Try(attribute, () =>
            {
                var property = KeyText.PropertyOf(attribute.Name.LocalName);
                var keys = KeyText.Read(property, attribute.Value, ease, _sheet.Parts);
                for (int i = 0; i < parts.Length; i++)
                    tracks.Add(new ClipTrack(parts[i], property, keys) { PartIndex = indices[i], Every = every, Phase = phase - (float)i / parts.Length });
                if (property == ClipProperty.Picture)
                    _sheet.Pictures.AddRange(keys.Select(key => (key.Text, attribute.LineOf())));
            });
        }
    }

    private void ReadState(XElement element)
    {
        string name = TextOf(element, "name");
        string clipName = (string?)element.Attribute("clip") ?? name;
        var clip = _sheet.Find(clipName);
        if (clip is null && element.Attribute("clip") is not null)
            throw new FormatException($"there is no clip '{clipName}'");
        var state = new MachineState
        {
            Name = name,
            Clip = clip,
            Tag = (string?)element.Attribute("tag") ?? "",
            Speed = (float?)element.Attribute("speed") ?? 1,
        };
        if (!_sheet.Add(state))
            throw new FormatException($"there are two states '{name}'");
    }

    private void ReadTransitions(XElement element)
    {
        if (_sheet.FindState(TextOf(element, "name")) is not { } state)
            return;
        if ((string?)element.Attribute("on") is { } conditions)
            _sheet.FromAnywhere.Add(new Transition(state, MachineCondition.ParseAll(conditions), AtEnd: false));
        foreach (var way in element.Elements("go"))
        {
            Try(way, () => state.Transitions.Add(new Transition(StateOf(way, "to"),
                MachineCondition.ParseAll((string?)way.Attribute("if") ?? ""), (bool?)way.Attribute("atEnd") ?? false)));
        }
        if (element.Attribute("then") is not null)
            state.Transitions.Add(new Transition(StateOf(element, "then"), [], AtEnd: true));
    }

    private MachineState StateOf(XElement element, string attribute)
    {
        string name = TextOf(element, attribute);
        return _sheet.FindState(name) ?? throw new FormatException($"there is no state '{name}'");
    }

    internal static string TextOf(XElement element, string attribute)
        => (string?)element.Attribute(attribute) is { Length: > 0 } text
            ? text : throw new FormatException($"{element.Name} needs the attribute '{attribute}'");

    private void Try(XObject place, Action read)
    {
        try
        {
            read();
        }
        catch (FormatException error)
        {
            Report(place, error.Message);
        }
    }

    private void Report(XObject place, string text) => _sheet.Faults.Add(new ContentFault(_sheet.File, place.LineOf(), text));
}
