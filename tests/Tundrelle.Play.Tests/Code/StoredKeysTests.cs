using System.Reflection;
using Tundrelle.Engine.Storage;
using Tundrelle.Game;
using Tundrelle.Play.Checks.Code;
using Xunit;

namespace Tundrelle.Play.Tests.Code;

public class StoredKeysTests
{
    /// <summary>A typing error in a key would lose the player's value. For a composed key, such as "Clicked*", the known part counts.</summary>
    [Fact]
    public void A_preference_of_several_classes_has_a_shared_constant_for_its_key()
    {
        var types = typeof(GameStart).Assembly.GetTypes();
        var constants = types.SelectMany(static type => type.GetFields(CodeUse.Everything))
            .Where(static field => field is { IsLiteral: true, IsPrivate: false }).Select(static field => field.GetRawConstantValue()).OfType<string>().ToHashSet();
        var users =
            from type in types
            from method in type.GetMethods(CodeUse.Everything).Concat<MethodBase>(type.GetConstructors(CodeUse.Everything))
            from given in new TextFlow(method).Find()
            where given.Parameter is { Name: "key" } key && key.Member.DeclaringType == typeof(Preferences)
            select (Key: given.Text, User: Outermost(type));
        Assert.Empty(users.Distinct().GroupBy(static use => use.Key, static use => use.User.Name)
            .Where(group => group.Count() > 1 && !constants.Contains(group.Key.Trim(TextFlow.Unknown, TextFlow.UnknownNumber)))
            .Select(static group => $"{group.Key}: {string.Join(", ", group)}"));
    }

    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;
}
