using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Binding;

/// <summary>A <see cref="ValueCall{T}"/> of any type, for the content check.</summary>
public interface IValueCall
{
    BoundCall Call { get; }

    Type ValueType { get; }
}

/// <summary>A call written in content whose method may also take a control's new value: <c>change="OnTopic"</c>.</summary>
public readonly record struct ValueCall<T>(BoundCall Call) : IValueCall where T : notnull
{
    public Type ValueType => typeof(T);

    public static ValueCall<T> Parse(string text) => new(BoundCall.Parse(text));

    public void Run(Component caller, T value)
    {
        if (!Call.IsEmpty)
            Call.Run(caller, passed: null, value);
    }
}
