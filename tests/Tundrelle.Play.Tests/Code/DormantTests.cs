using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Tundrelle.Aws;
using Tundrelle.Engine.Scenes;
using Tundrelle.Game;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Editor.Windows;
using Xunit;

namespace Tundrelle.Play.Tests.Code;

/// <summary>What neither code nor content uses is marked <see cref="DormantAttribute"/>, and nothing else is.</summary>
public sealed partial class DormantTests
{
    private static readonly Assembly s_game = typeof(GameStart).Assembly;

    /// <summary>Their subclasses are found by reflection.</summary>
    private static readonly Type[] s_found = [typeof(Element), typeof(EditorWindow)];

    private static readonly Assembly[] s_code = [s_game, typeof(Component).Assembly, typeof(AwsBackEnd).Assembly, Assembly.Load("Tundrelle"), typeof(Verb).Assembly];

    private readonly CodeUse _all = new(s_code, static _ => false);
    private readonly CodeUse _live = new(s_code, IsMarked);
    private readonly HashSet<string> _content = ContentWords();

    /// <summary>What only marked code uses may bear the mark too, but need not.</summary>
    [Fact]
    public void The_mark_stands_on_what_nothing_uses()
    {
        var wrong = new List<string>();
        foreach (var type in s_game.GetTypes().Where(static type => !IsMade(type) && (type.DeclaringType is null || !IsMade(type.DeclaringType))))
        {
            if (type.DeclaringType is { } around && IsMarked(around))
                continue;
            bool isFound = _content.Contains(type.Name) || s_found.Any(type.IsSubclassOf) || HoldsConstants(type) || type == typeof(DormantAttribute);
            Check(type, isFound || _all.Uses(type), isFound || _live.Uses(type));
            if (IsMarked(type) || type == typeof(DormantAttribute))
                continue;
            foreach (var member in type.GetMembers(CodeUse.Everything).Where(static member => !IsMade(member)))
            {
                bool isNamed = _content.Contains(member.Name) || _all.Texts.Contains(member.Name);
                if (IsUsed(member, _all) is { } byAny && IsUsed(member, _live) is { } byLive)
                    Check(member, isNamed || byAny, isNamed || byLive);
            }
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));

        void Check(MemberInfo member, bool hasUser, bool hasLiveUser)
        {
            string name = member is Type type ? type.FullName! : $"{member.DeclaringType}.{member.Name}";
            if (hasLiveUser && IsMarked(member))
                wrong.Add($"{name} is used: remove [Dormant]");
            if (!hasUser && !IsMarked(member))
                wrong.Add($"{name} has no user: remove it, or mark it [Dormant] if its name is established");
        }
    }

    /// <summary>Null for members that cannot be judged: constants are copied into the code, and overrides are called through their base.</summary>
    private static bool? IsUsed(MemberInfo member, CodeUse code)
    {
        return member switch
        {
            PropertyInfo property => AnyOf(property.GetAccessors(true)),
            EventInfo happening => AnyOf(happening.AddMethod!, happening.RemoveMethod!),
            MethodInfo { IsSpecialName: false } method => AnyOf(method),
            FieldInfo { IsLiteral: false, IsSpecialName: false } field when field.DeclaringType!.GetCustomAttribute<InlineArrayAttribute>() is null => code.Uses(field),
            _ => null,
        };

        bool? AnyOf(params MethodInfo[] methods) => member.DeclaringType!.IsInterface || !methods.Any(static method => method.IsVirtual) ? methods.Any(code.Uses) : null;
    }

    private static bool IsMarked(MemberInfo member) => member.IsDefined(typeof(DormantAttribute), inherit: false);

    private static bool IsMade(MemberInfo member) => member.Name.Contains('<') || member.IsDefined(typeof(CompilerGeneratedAttribute), inherit: false);

    /// <summary>The compiler copies constants into the code that uses them.</summary>
    private static bool HoldsConstants(Type type)
    {
        if (type.IsEnum)
            return true;
        var fields = type.GetFields(CodeUse.Everything);
        return fields.Length > 0 && fields.All(static field => field.IsLiteral) && type.GetMethods(CodeUse.Everything).Length == 0;
    }

    private static HashSet<string> ContentWords()
        => [.. Directory.EnumerateFiles(Path.Combine(AppContext.BaseDirectory, "content"), "*", SearchOption.AllDirectories)
            .Where(static file => Path.GetExtension(file) is ".xml" or ".json" or ".txt")
            .SelectMany(static file => Word().Matches(File.ReadAllText(file)).Select(static word => word.Value))];

    [GeneratedRegex(@"[A-Za-z_]\w*")]
    private static partial Regex Word();
}
