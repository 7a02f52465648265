using System.Reflection;
using System.Reflection.Emit;
using Tundrelle.Play.Checks.Code;

namespace Tundrelle.Play.Tests.Code;

/// <summary>What the compiled code of some assemblies uses: types, members and texts that may be names. Code that is left out uses nothing.</summary>
internal sealed class CodeUse
{
    public const BindingFlags Everything = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly HashSet<Type> _types = [];
    private readonly HashSet<(Type Type, string Name)> _members = [];

    public CodeUse(IEnumerable<Assembly> assemblies, Func<MemberInfo, bool> isLeftOut)
    {
        foreach (var type in assemblies.SelectMany(static assembly => assembly.GetTypes()))
        {
            if (Around(type).Any(isLeftOut))
                continue;
            Add(type, [type.BaseType, .. type.GetInterfaces(), .. AttributesOf(type)]);
            foreach (var field in type.GetFields(Everything))
                Add(type, field.FieldType);
            foreach (var method in type.GetMethods(Everything).Cast<MethodBase>().Concat(type.GetConstructors(Everything)))
            {
                if (!isLeftOut(Written(method)))
                    AddMethod(type, method);
            }
        }
    }

    /// <summary>The texts of the code. Routines, content and preferences are found by name.</summary>
    public HashSet<string> Texts { get; } = [];

    public bool Uses(Type type) => _types.Contains(type);

    public bool Uses(MethodBase method) => _members.Contains((Open(method.DeclaringType!), method.Name));

    public bool Uses(FieldInfo field) => _members.Contains((Open(field.DeclaringType!), field.Name));

    /// <summary>The member as its author wrote it: the property of an accessor, the method of a closure or a routine.</summary>
    public static MemberInfo Written(MethodBase method)
    {
        const string AnyAccessor = "get_set_add_remove_";
        var type = method.DeclaringType!;
        string name = method.Name;
        if (type.Name.StartsWith('<') && type.DeclaringType is { } outer)
            (type, name) = (outer, type.Name.StartsWith("<>", StringComparison.Ordinal) ? name : type.Name);
        if (name.StartsWith('<'))
            name = name[1..name.IndexOf('>', StringComparison.Ordinal)];
        int prefix = name.IndexOf('_', StringComparison.Ordinal) + 1;
        if (prefix > 1 && AnyAccessor.Contains(name[..prefix], StringComparison.Ordinal))
            name = name[prefix..];
        return type.GetMember(name, Everything).FirstOrDefault() ?? method;
    }

    private static IEnumerable<Type> Around(Type? type)
    {
        for (; type is not null; type = type.DeclaringType)
            yield return type;
    }

    private void AddMethod(Type type, MethodBase method)
    {
        Add(type, [.. method.GetParameters().Select(static parameter => parameter.ParameterType), (method as MethodInfo)?.ReturnType, .. AttributesOf(method)]);
        if (method.GetMethodBody() is not { } body)
            return;
        Add(type, [.. body.LocalVariables.Select(static local => local.LocalType)]);
        var written = Written(method);
        foreach (var step in Instruction.Read(body.GetILAsByteArray()!))
        {
            if (step.Code.OperandType == OperandType.InlineString)
                Texts.Add(method.Module.ResolveString(step.Operand));
            else if (step.Code.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
                AddMember(type, written, method.Module.ResolveMember(step.Operand, ArgumentsOf(type), method.IsGenericMethod ? method.GetGenericArguments() : null));
        }
    }

    private void AddMember(Type user, MemberInfo writtenUser, MemberInfo? member)
    {
        Add(user, member as Type ?? member?.DeclaringType);
        if (member is MethodInfo { IsGenericMethod: true } method)
            Add(user, method.GetGenericArguments());
        // A member that only calls itself has no user.
        if (member is not (null or Type) && !(member is MethodBase called && Written(called) == writtenUser))
            _members.Add((Open(member.DeclaringType!), member.Name));
    }

    /// <summary>A type's own code does not count as its user.</summary>
    private void Add(Type user, params ReadOnlySpan<Type?> types)
    {
        foreach (var type in types)
        {
            if (type is null or { IsGenericParameter: true })
                continue;
            if (type.HasElementType)
            {
                Add(user, type.GetElementType());
                continue;
            }
            Add(user, type.GetGenericArguments());
            foreach (var part in Around(Open(type)))
            {
                if (!Around(user).Contains(part))
                    _types.Add(part);
            }
        }
    }

    private static Type Open(Type type) => type.IsGenericType ? type.GetGenericTypeDefinition() : type;

    private static Type[]? ArgumentsOf(Type type) => type.IsGenericType ? type.GetGenericArguments() : null;

    private static IEnumerable<Type> AttributesOf(MemberInfo member)
        => member.GetCustomAttributesData().SelectMany(static mark => mark.ConstructorArguments.Select(static given => given.Value).OfType<Type>().Append(mark.AttributeType));
}
