namespace Tundrelle.Engine.Scenes;

/// <summary>What can be destroyed while others still hold a reference to it.</summary>
public interface IDestroyable
{
    bool IsDestroyed { get; }
}

public static class LiveReferences
{
    /// <summary>The reference itself, or null once what it points to was destroyed.</summary>
    public static T? Live<T>(this T? reference) where T : class, IDestroyable
        => reference is { IsDestroyed: false } ? reference : null;
}
