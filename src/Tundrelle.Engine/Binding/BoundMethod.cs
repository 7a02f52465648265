using System.Collections.Concurrent;
using System.Reflection;
using Tundrelle.Engine.Routines;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine.Binding;

/// <summary>A method of a component class that content may call; made into a delegate once for each class.</summary>
public sealed class BoundMethod
{
    private static readonly ConcurrentDictionary<Type, Dictionary<string, BoundMethod>> s_byType = new();

    private readonly Action<Component, object?> _call;

    private BoundMethod(Type owner, MethodInfo method)
    {
        var arguments = method.GetParameters();
        bool isRoutine = method.ReturnType == typeof(IEnumerator<Wait>);
        if (arguments.Length > 1 || !isRoutine && method.ReturnType != typeof(void))
        {
            throw new InvalidOperationException(
                $"{owner.Name}.{method.Name} is [Bound], so it takes at most one argument and returns nothing or a routine.");
        }

        Name = method.Name;
        ArgumentType = arguments.Length == 0 ? null : arguments[0].ParameterType;
        string maker = ArgumentType is null ? nameof(Plain) : nameof(WithArgument);
        Type[] types = ArgumentType is null ? [method.DeclaringType!] : [method.DeclaringType!, ArgumentType];
        _call = (Action<Component, object?>)typeof(BoundMethod)
            .GetMethod(maker, BindingFlags.NonPublic | BindingFlags.Static)!
            .MakeGenericMethod(types).Invoke(null, [method, isRoutine])!;
    }

    public string Name { get; }

    /// <summary>What the method takes, or null when it takes nothing.</summary>
    public Type? ArgumentType { get; }

    /// <summary>The bound method of that name of a component class, or null.</summary>
    public static BoundMethod? Find(Type component, string name) => Of(component).GetValueOrDefault(name);

    /// <summary>All methods of a component class that content may call.</summary>
    public static IReadOnlyDictionary<string, BoundMethod> Of(Type component) => s_byType.GetOrAdd(component, static type =>
    {
        const BindingFlags any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var found = new Dictionary<string, BoundMethod>(StringComparer.Ordinal);
        for (var at = type; at is not null && at != typeof(Component); at = at.BaseType)
        {
            foreach (var method in at.GetMethods(any | BindingFlags.DeclaredOnly))
            {
                if (method.IsDefined(typeof(BoundAttribute)) && !found.ContainsKey(method.Name))
                    found.Add(method.Name, new BoundMethod(type, method));
            }
        }
        return found;
    });

    /// <summary>Can the method take this constant from content? Always true if it takes an object.</summary>
    public bool CanTake(string? constant)
    {
        if (ArgumentType is null)
            return constant is null;
        if (typeof(IDestroyable).IsAssignableFrom(ArgumentType))
            return true;
        try
        {
            ValueText.Read(ArgumentType, constant ?? "");
            return true;
        }
        catch (FormatException)
        {
            return false;
        }
    }

    public void Call(Component target, object? argument) => _call(target, argument);

    private static Action<Component, object?> Plain<T>(MethodInfo method, bool isRoutine) where T : Component
    {
        if (isRoutine)
        {
            var routine = method.CreateDelegate<Func<T, IEnumerator<Wait>>>();
            return (target, _) => target.Start(method.Name, routine((T)target));
        }
        var call = method.CreateDelegate<Action<T>>();
        return (target, _) => call((T)target);
    }

    private static Action<Component, object?> WithArgument<T, TArgument>(MethodInfo method, bool isRoutine) where T : Component
    {
        if (isRoutine)
        {
            var routine = method.CreateDelegate<Func<T, TArgument?, IEnumerator<Wait>>>();
            return (target, argument) => target.Start(method.Name, routine((T)target, (TArgument?)argument));
        }
        var call = method.CreateDelegate<Action<T, TArgument?>>();
        return (target, argument) => call((T)target, (TArgument?)argument);
    }
}
