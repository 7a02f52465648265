using System.Collections;
using System.Reflection;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Editor.Model;

/// <summary>Compares parts of a level by content. The records' own equality compares their lists by reference.</summary>
internal static class Values
{
    private const BindingFlags AllFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    public static bool AreEqual(object? first, object? second) => Equals(first, second) || (first, second) switch
    {
        (null or string or Enum, _) or (_, null) => false,
        (IReadOnlySet<Objective> some, IReadOnlySet<Objective> others) => some.SetEquals(others),
        (IEnumerable some, IEnumerable others) => some.Cast<object?>().SequenceEqual(others.Cast<object?>(), EqualityComparer<object?>.Create(AreEqual)),
        _ => first.GetType() is { IsPrimitive: false } type && type == second.GetType()
            && type.GetFields(AllFields).All(field => AreEqual(field.GetValue(first), field.GetValue(second))),
    };
}
