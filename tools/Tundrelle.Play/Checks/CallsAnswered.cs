using Tundrelle.Engine;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Play.Checks;

/// <summary>Every call written in templates and clips names a bound method of some component, with a constant that it can take.</summary>
internal sealed class CallsAnswered : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content)
    {
        var written =
            from path in content.Templates.Paths
            from node in content.Templates.Find(path)!.Nodes
            from part in node.Parts
            from setting in part.Settings
            let change = setting.Value as IValueCall
            where change is not null || setting.Value is BoundCall
            select (change?.Call ?? (BoundCall)setting.Value!, change?.ValueType, setting.File, setting.Line);
        var inClips =
            from name in content.Clips.Names
            let sheet = content.Clips.Find(name)
            from clip in sheet.Clips
            from call in clip.Calls
            select (call.Call, (Type?)null, sheet.File, call.Line);
        foreach (var (call, valueType, file, line) in written.Concat(inClips))
        {
            if (!call.IsEmpty && !IsAnswered(call, valueType, content))
                yield return new ContentFault(file, line, $"no component answers {call}");
        }
    }

    private static bool IsAnswered(BoundCall call, Type? valueType, GameContent content)
        => content.Templates.Components
            .Where(type => string.IsNullOrEmpty(call.Owner) || type.Name == call.Owner)
            .Any(type => BoundMethod.Find(type, call.Method) is { } method
                && (method.CanTake(call.Constant) || call.Constant is null && method.ArgumentType == valueType));
}
