using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Tundrelle.Game.Tests;

public class StaticStateTests
{
    /// <summary>Many worlds run side by side in one program, so what changes belongs to a world: see <c>World.Shared</c>.</summary>
    [Fact]
    public void The_game_keeps_nothing_that_changes_in_static_fields()
    {
        const BindingFlags statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var mutable = typeof(ShippedContent).Assembly.GetTypes()
            .Where(type => !type.IsDefined(typeof(CompilerGeneratedAttribute)))
            .SelectMany(type => type.GetFields(statics))
            .Where(field => !field.IsLiteral && (!field.IsInitOnly || CanChange(field.FieldType)))
            .Select(field => $"{field.DeclaringType}.{field.Name}");
        Assert.Empty(mutable);
    }

    /// <summary>Lists and tables that can be filled later; declare them read-only, frozen or as arrays.</summary>
    private static bool CanChange(Type type)
        => !type.IsArray && (typeof(IList).IsAssignableFrom(type) || typeof(IDictionary).IsAssignableFrom(type))
            && type.Namespace is not ("System.Collections.Frozen" or "System.Collections.Immutable" or "System.Collections.ObjectModel")
            || type.IsGenericType && type.GetGenericTypeDefinition() == typeof(HashSet<>);
}
