using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Tundrelle.Engine;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Templates;
using Tundrelle.Engine.Tweens;
using Tundrelle.Game;
using Tundrelle.Play.Checks.Code;

namespace Tundrelle.Play.Checks;

/// <summary>Content that code and templates refer to by name exists: templates, pictures, sounds, texts, tweens, clips and nodes.</summary>
internal sealed partial class NamedContent : ICheck
{
    private const string Texts = "Locales/strings-EN";
    private const BindingFlags Everything
        = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Objects that a class finds in the window of another class, or that another class makes.</summary>
    private static readonly (string Class, string Node)[] s_elsewhere =
    [
        ("BoardEffects", "BlackBg(Clone)"), ("GamePlayUI", "CreatorUI"), ("LeagueResultBadge", "LevelComplete-Content"),
        ("ManageBadges", "replay_icon"), ("OfferScreenOrientation", "stage"),
    ];

    private static readonly NamesContentAttribute s_text = new(ContentKind.Text);

    public IEnumerable<ContentFault> Run(GameContent content)
    {
        var (inCode, made) = NamedInCode();
        var windows = inCode.Where(static named => named.Kind == ContentKind.Template).ToLookup(static named => named.Caller!, static named => named.Name);
        var nodes = new TemplateNodes(content.Templates, windows);
        var (texts, tweens) = (TextIds(content), TweenIds(content));
        var pictures = content.Pictures.All.SelectMany(static picture => new[] { picture.Id, picture.Name });
        var known = new Dictionary<ContentKind, Func<string, bool>>
        {
            [ContentKind.Template] = name => content.Templates.Has(name) || IsOneOf(content.Templates.Paths, name),
            [ContentKind.Picture] = name => content.Pictures.Find(name) is not null || IsOneOf(pictures, name),
            [ContentKind.Sound] = name => content.Sounds.Find(name) is not null || IsOneOf(content.Sounds.All.Select(static sound => sound.Name), name),
            [ContentKind.Text] = name => texts.Contains(name) || IsOneOf(texts, name),
            [ContentKind.Tween] = name => tweens.Contains(name) || IsOneOf(tweens, name),
            [ContentKind.Clip] = name => content.Clips.FindClip(name) is not null,
        };
        return NamedInTemplates(content).Concat(inCode)
            .Where(named => named.Name.Length > 0 && !(named.Kind == ContentKind.Node ? IsNode(named.Name, named.Caller!) : known[named.Kind](named.Name)))
            .Select(named => new ContentFault(named.File, named.Line, $"there is no {named.Kind.ToString().ToLowerInvariant()} '{named.Name}'"));

        bool IsNode(string name, Type caller) => nodes.Has(name, caller) || made.Contains((caller, name)) || s_elsewhere.Contains((caller.Name, name));
    }

    /// <param name="Caller">The class whose code has the name; null in templates.</param>
    private readonly record struct Named(ContentKind Kind, string Name, string File, int Line, Type? Caller = null);

    private static IEnumerable<Named> NamedInTemplates(GameContent content) =>
        from path in content.Templates.Paths
        from node in content.Templates.Find(path)!.Nodes
        from part in node.Parts
        from setting in part.Settings
        where setting.Value is string
        let mark = part.Type.GetProperty(setting.Property)?.GetCustomAttribute<NamesContentAttribute>()
        where mark is not null
        select new Named(mark.Kind, mark.Folder + setting.Value, setting.File, setting.Line);

    /// <summary>Also the names that a class gives to other calls: it may make objects of these names itself.</summary>
    private static (List<Named> Content, HashSet<(Type Caller, string Name)> Others) NamedInCode()
    {
        var assembly = typeof(ShippedContent).Assembly;
        using var lines = new SourceLines(assembly);
        var (content, others) = (new List<Named>(), new HashSet<(Type, string)>());
        foreach (var method in assembly.GetTypes().SelectMany(MethodsOf))
        {
            var caller = Outermost(method.DeclaringType!);
            foreach (var given in new TextFlow(method).Find())
            {
                if ((MarkOf(given.Parameter) ?? MarkOfId(given)) is not { } mark)
                {
                    if (given.Parameter is { Position: >= 0 })
                        others.Add((caller, given.Text));
                    continue;
                }
                var (file, line) = lines.Find(method, given.Offset);
                content.Add(new Named(mark.Kind, mark.Folder + given.Text, file, line, caller));
            }
        }
        return (content, others);
    }

    /// <summary>Whether a name that code composes, such as "star-#", can be one of these.</summary>
    private static bool IsOneOf(IEnumerable<string> names, string composed) => TextFlow.IsComposed(composed) && names.Any(TextFlow.Pattern(composed).IsMatch);

    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    private static IEnumerable<MethodBase> MethodsOf(Type type)
        => type.GetMethods(Everything).Concat<MethodBase>(type.GetConstructors(Everything));

    /// <summary>The [NamesContent] attribute is on the parameter or result, or on the property that is set or overridden.</summary>
    private static NamesContentAttribute? MarkOf(ParameterInfo? parameter)
    {
        if (parameter?.GetCustomAttribute<NamesContentAttribute>() is { } mark)
            return mark;
        if (parameter?.Member is not MethodInfo { IsSpecialName: true } accessor)
            return null;
        var first = accessor.GetBaseDefinition();
        return first.DeclaringType!.GetProperties(Everything).FirstOrDefault(property => property.SetMethod == first || property.GetMethod == first)
            ?.GetCustomAttribute<NamesContentAttribute>();
    }

    /// <summary>Text ids such as "txt_level" need no attribute. A mere part of a text is not an id.</summary>
    private static NamesContentAttribute? MarkOfId(GivenText given)
    {
        var taker = given.Parameter?.Member.DeclaringType;
        bool isPart = taker == typeof(string) || taker == typeof(DefaultInterpolatedStringHandler);
        return !isPart && TextId().IsMatch(given.Text) ? s_text : null;
    }

    [GeneratedRegex("^txt[_A-Z]")]
    private static partial Regex TextId();

    private static HashSet<string> TweenIds(GameContent content) =>
    [
        .. from path in content.Templates.Paths
           from node in content.Templates.Find(path)!.Nodes
           from part in node.Parts
           where part.Type == typeof(TweenAnimation)
           from setting in part.Settings
           where setting.Property == nameof(TweenAnimation.Id)
           select (string)setting.Value!,
    ];

    private static HashSet<string> TextIds(GameContent content)
        => content.Files.ReadText(Texts) is { } table
            ? [.. XDocument.Parse(table).Descendants("string").Select(text => text.Attribute("name")?.Value ?? "")]
            : [];
}
