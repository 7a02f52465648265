using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine.Binding;

/// <summary>
/// A call written in content: "OnClose", with a constant "OnPower(7)", or of a named component "DropDown.Open".
/// It goes to the nearest component at or above the caller that has such a bound method; a named component may also be anywhere
/// else in the scene.
/// </summary>
public readonly record struct BoundCall(string Owner, string Method, string? Constant)
{
    public bool IsEmpty => string.IsNullOrEmpty(Method);

    public static BoundCall Parse(string text)
    {
        text = text.Trim();
        string? constant = null;
        int bracket = text.IndexOf('(');
        if (bracket >= 0)
        {
            if (!text.EndsWith(')'))
                throw new FormatException($"'{text}' is no call; write Method or Method(constant).");
            constant = text[(bracket + 1)..^1];
            text = text[..bracket];
        }
        int dot = text.IndexOf('.');
        return new BoundCall(dot < 0 ? "" : text[..dot], text[(dot + 1)..], constant);
    }

    /// <summary>Makes the call. A method that takes an object gets the one given here, or else the caller's own.</summary>
    public void Run(Component caller, SceneObject? passed = null) => Run(caller, passed, value: null);

    /// <summary>Without a constant, a method that takes the type of <paramref name="value"/> gets that value.</summary>
    internal void Run(Component caller, SceneObject? passed, object? value)
    {
        if (IsEmpty)
            return;
        if (FindTarget(caller) is not { } target)
        {
            caller.World.Log.Warn($"{caller}: nobody answers {this}.");
            return;
        }
        var method = BoundMethod.Find(target.GetType(), Method)!;
        bool takesValue = Constant is null && value is not null && method.ArgumentType == value.GetType();
        method.Call(target, takesValue ? value : ArgumentFor(method, passed ?? caller.Object));
    }

    private Component? FindTarget(Component caller)
    {
        for (var at = caller.Object; at is not null; at = at.Parent)
        {
            foreach (var component in at.Components)
            {
                if (IsMeant(component))
                    return component;
            }
        }
        return string.IsNullOrEmpty(Owner) ? null : caller.World.Lifecycle.FindNamed(Owner);
    }

    private bool IsMeant(Component candidate)
        => (string.IsNullOrEmpty(Owner) || candidate.GetType().Name == Owner)
            && BoundMethod.Find(candidate.GetType(), Method) is not null;

    private object? ArgumentFor(BoundMethod method, SceneObject passed)
    {
        if (method.ArgumentType is not { } type)
            return null;
        if (type == typeof(SceneObject))
            return passed;
        if (typeof(Component).IsAssignableFrom(type))
            return passed.Components.FirstOrDefault(type.IsInstanceOfType);
        return ValueText.Read(type, Constant ?? "");
    }

    public override string ToString()
        => (string.IsNullOrEmpty(Owner) ? "" : Owner + ".") + Method + (Constant is null ? "" : $"({Constant})");
}
