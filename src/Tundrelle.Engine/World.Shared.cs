namespace Tundrelle.Engine;

public sealed partial class World
{
    private static int s_slots;
    private object?[] _shared = new object?[64];

    /// <summary>
    /// The one instance of a type in this world, made on first use. Classes keep here what would otherwise be static:
    /// a private nested class with its defaults as initialisers.
    /// </summary>
    public T Shared<T>() where T : class, new()
    {
        int slot = Slot<T>.Number;
        object?[] shared = _shared;
        if ((uint)slot < (uint)shared.Length && shared[slot] is { } found)
            return System.Runtime.CompilerServices.Unsafe.As<T>(found);
        return MakeShared<T>(slot);
    }

    private T MakeShared<T>(int slot) where T : class, new()
    {
        if (slot >= _shared.Length)
            Array.Resize(ref _shared, Math.Max(slot + 1, _shared.Length * 2));
        var made = new T();
        _shared[slot] = made;
        return made;
    }

    private static class Slot<T>
    {
        public static readonly int Number = Interlocked.Increment(ref s_slots) - 1;
    }
}
