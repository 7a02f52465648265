using System.Runtime.CompilerServices;

namespace Tundrelle.Engine.Scenes;

/// <summary>What can be destroyed while others still hold a reference to it.</summary>
public interface IDestroyable
{
    bool IsDestroyed { get; }
}

public static class LiveReferences
{
    /// <summary>The reference itself, or null once what it points to is destroyed.</summary>
    /// <remarks>One overload for each class: through <see cref="IDestroyable"/> every read would be an interface call.</remarks>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static T? Live<T>(this T? reference) where T : Component => reference is { IsDestroyed: false } ? reference : null;

    /// <inheritdoc cref="Live{T}"/>
    public static SceneObject? Live(this SceneObject? reference) => reference is { IsDestroyed: false } ? reference : null;
}
