using System.Collections.Immutable;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Tundrelle.Play.Checks.Code;

/// <summary>
/// A text that is passed to a parameter, or returned: a literal, or one composed of literals and <see cref="TextFlow.Unknown"/> parts.
/// </summary>
/// <param name="Parameter">Null for a text that is only stored, in a field or a list.</param>
internal readonly record struct GivenText(string Text, ParameterInfo? Parameter, int Offset);

/// <summary>
/// Traces a method's string literals to the calls, fields and lists that take them, and to its result. Each slot of the evaluation
/// stack and each variable holds all literals that can be in it, so both branches of a conditional are found.
/// </summary>
internal sealed class TextFlow(MethodBase method)
{
    /// <summary>Stands for each part of a composed text that only the running game knows, as in "*Stake".</summary>
    public const char Unknown = '*';

    /// <summary>Stands for a whole number that only the running game knows, as in "star-#".</summary>
    public const char UnknownNumber = '#';

    /// <summary>The interpolated strings that are being composed, the innermost on top.</summary>
    private readonly Stack<ImmutableHashSet<string>> _composed = [];

    private readonly Dictionary<int, ImmutableStack<ImmutableHashSet<string>>> _arriving = [];

    /// <summary>What each variable may hold. A later literal joins the earlier ones.</summary>
    private readonly Dictionary<int, ImmutableHashSet<string>> _variables = [];
    private ImmutableStack<ImmutableHashSet<string>> _stack = [];

    public static bool IsComposed(string text) => text.AsSpan().ContainsAny(Unknown, UnknownNumber);

    /// <summary>The names that a composed text can become.</summary>
    public static Regex Pattern(string composed)
        => new($"^{Regex.Escape(composed).Replace(@"\*", ".*").Replace(@"\#", @"\d+")}$");

    public IEnumerable<GivenText> Find()
    {
        if (method.GetMethodBody() is not { } body || body.GetILAsByteArray() is not { } code)
            yield break;
        foreach (var handler in body.ExceptionHandlingClauses)
            _arriving[handler.HandlerOffset] = handler.Flags == ExceptionHandlingClauseOptions.Clause ? [[]] : [];
        bool isReached = true;
        foreach (var step in Instruction.Read(code))
        {
            if (_arriving.TryGetValue(step.Offset, out var other))
                _stack = isReached ? Merge(_stack, other) : other;
            else if (!isReached)
                _stack = [];
            foreach (var given in Take(step))
                yield return given;
            foreach (int target in step.Targets)
                _arriving[target] = _arriving.TryGetValue(target, out var there) ? Merge(there, _stack) : _stack;
            isReached = !step.EndsPath;
        }
    }

    private IEnumerable<GivenText> Take(Instruction step)
    {
        if (step.Code == OpCodes.Ldstr)
        {
            Push(method.Module.ResolveString(step.Operand));
            return [];
        }
        if (step.Code == OpCodes.Dup)
        {
            _stack = _stack.Push(_stack.IsEmpty ? [] : _stack.Peek());
            return [];
        }
        if (step.Code.OperandType == OperandType.InlineMethod && step.Code.FlowControl == FlowControl.Call)
            return TakeCall(step);
        if (step.Code == OpCodes.Ret && method is MethodInfo { ReturnParameter: var result } && result.ParameterType == typeof(string))
            return Pop().Select(text => new GivenText(text, result, step.Offset));
        if (step.Loads is { } read)
        {
            _stack = _stack.Push(_variables.GetValueOrDefault(read, []));
            return [];
        }
        if (step.Stores is { } written)
        {
            _variables[written] = _variables.GetValueOrDefault(written, []).Union(Pop());
            return [];
        }
        var taken = new List<GivenText>();
        for (int i = Popped(step.Code.StackBehaviourPop); i > 0; i--)
            taken.AddRange(Pop().Select(text => new GivenText(text, null, step.Offset)));
        for (int i = Pushed(step.Code.StackBehaviourPush); i > 0; i--)
            Push();
        return taken;
    }

    private List<GivenText> TakeCall(Instruction step)
    {
        var typeArguments = method.DeclaringType is { IsGenericType: true } type ? type.GetGenericArguments() : null;
        var called = method.Module.ResolveMethod(step.Operand, typeArguments, method.IsGenericMethod ? method.GetGenericArguments() : null)!;
        var given = new List<GivenText>();
        var arguments = new Stack<ImmutableHashSet<string>>();
        foreach (var parameter in called.GetParameters().Reverse())
        {
            arguments.Push(Pop());
            foreach (string text in arguments.Peek())
                given.Add(new GivenText(text, parameter, step.Offset));
        }
        bool makesObject = step.Code == OpCodes.Newobj;
        if (!called.IsStatic && !makesObject)
            Pop();
        var composed = Compose(called, arguments);
        if (makesObject || called is MethodInfo { ReturnType: var result } && result != typeof(void))
            Push([.. composed]);
        return given;
    }

    /// <summary>What a call that joins texts returns; nothing for other calls.</summary>
    private ImmutableHashSet<string> Compose(MethodBase called, Stack<ImmutableHashSet<string>> arguments)
    {
        bool isConcat = called.DeclaringType == typeof(string) && called.Name == nameof(string.Concat);
        if (isConcat && called.GetParameters().All(static part => part.ParameterType == typeof(string)))
            return arguments.Aggregate((ImmutableHashSet<string>)[""], static (start, end) => Join(start, end, Unknown));
        if (called.DeclaringType != typeof(DefaultInterpolatedStringHandler))
            return [];
        if (called.IsConstructor)
            _composed.Push([""]);
        else if (_composed.Count > 0 && called.Name == nameof(DefaultInterpolatedStringHandler.ToStringAndClear))
            return _composed.Pop();
        else if (_composed.Count > 0)
            _composed.Push(Join(_composed.Pop(), arguments.Peek(), AddsNumber(called) ? UnknownNumber : Unknown));
        return [];
    }

    private static bool AddsNumber(MethodBase called) => called.IsGenericMethod && called.GetGenericArguments()[0] == typeof(int);

    private static ImmutableHashSet<string> Join(ImmutableHashSet<string> starts, ImmutableHashSet<string> ends, char unknown)
        => [.. from start in starts from end in ends.IsEmpty ? [$"{unknown}"] : ends select start + end];

    private void Push(params ImmutableHashSet<string> texts) => _stack = _stack.Push(texts);

    private ImmutableHashSet<string> Pop()
    {
        if (_stack.IsEmpty)
            return [];
        _stack = _stack.Pop(out var texts);
        return texts;
    }

    private static ImmutableStack<ImmutableHashSet<string>> Merge(ImmutableStack<ImmutableHashSet<string>> a, ImmutableStack<ImmutableHashSet<string>> b)
        => a.IsEmpty ? b : b.IsEmpty ? a : Merge(a.Pop(), b.Pop()).Push(a.Peek().Union(b.Peek()));

    private static int Popped(StackBehaviour behaviour) => behaviour switch
    {
        StackBehaviour.Pop0 or StackBehaviour.Varpop => 0,
        StackBehaviour.Pop1 or StackBehaviour.Popi or StackBehaviour.Popref => 1,
        StackBehaviour.Pop1_pop1 or StackBehaviour.Popi_pop1 or StackBehaviour.Popi_popi or StackBehaviour.Popi_popi8
            or StackBehaviour.Popi_popr4 or StackBehaviour.Popi_popr8 or StackBehaviour.Popref_pop1 or StackBehaviour.Popref_popi => 2,
        _ => 3,
    };

    private static int Pushed(StackBehaviour behaviour) => behaviour switch
    {
        StackBehaviour.Push0 or StackBehaviour.Varpush => 0,
        StackBehaviour.Push1_push1 => 2,
        _ => 1,
    };
}
