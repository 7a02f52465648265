using NetArchTest.Rules;

namespace Tundrelle.Game.Tests;

/// <summary>The rules of "The floors of the game" in ARCHITECTURE.md.</summary>
public class FloorsTests
{
    private const string Game = "Tundrelle.Game";

    /// <summary>From the lowest up. Every other folder is a feature.</summary>
    private static readonly string[][] s_floors = [["Profile", "Ui", "Services"], ["Cloud"], ["Board", "Level"], ["Screens"]];

    /// <summary>The types outside all folders that put the game together; the others there are helpers for every floor.</summary>
    private static readonly string[] s_start = [$"{Game}.{nameof(GameStart)}", $"{Game}.Features"];

    private static readonly Type[] s_types = [.. typeof(GameStart).Assembly.GetTypes().Where(static type => FolderOf(type) is not null)];

    private static IEnumerable<string> Features => s_types.Select(FolderOf).Distinct().Except([.. s_floors.SelectMany(static f => f), ""])!;

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void A_lower_floor_names_nothing_above_it(int floor)
    {
        var above = s_floors.Skip(floor + 1).SelectMany(static folders => folders).Concat(Features);
        AssertNoneNames(
            type => s_floors[floor].Contains(FolderOf(type)) || FolderOf(type) == "" && !s_start.Any(type.FullName!.StartsWith),
            [.. above.Select(static folder => $"{Game}.{folder}"), .. s_start]);
    }

    [Fact]
    public void Only_a_feature_itself_names_its_subfolders()
    {
        foreach (string feature in Features)
        {
            string[] subfolders = [.. s_types.Select(static type => type.Namespace!).Distinct()
                .Where(name => name.StartsWith($"{Game}.{feature}.", StringComparison.Ordinal))];
            if (subfolders.Length > 0)
                AssertNoneNames(type => FolderOf(type) != feature, subfolders);
        }
    }

    [Fact]
    public void Only_the_sequence_names_an_element_in_the_rules()
    {
        const string Elements = $"{Game}.Board.Elements";
        string[] folders = [.. s_types.Select(static type => type.Namespace!).Distinct().Where(IsElement)];
        AssertNoneNames(
            static type => FolderOf(type) is "Board" or "Level" && !IsElement(type.Namespace!)
                && !type.FullName!.StartsWith($"{Elements}.Sequence", StringComparison.Ordinal),
            folders);

        static bool IsElement(string space) => space.StartsWith($"{Elements}.", StringComparison.Ordinal);
    }

    private static void AssertNoneNames(Func<Type, bool> isChecked, string[] forbidden)
    {
        var names = s_types.Where(isChecked).Select(static type => type.FullName!.Replace('+', '/')).ToHashSet();
        var result = Types.InAssembly(typeof(GameStart).Assembly).That().MeetCustomRule(type => names.Contains(type.FullName))
            .ShouldNot().HaveDependencyOnAny(forbidden).GetResult();
        Assert.True(result.IsSuccessful, string.Join('\n', result.FailingTypes.Select(static type => $"{type.FullName}: {type.Explanation}")));
    }

    /// <summary>The folder of src/Tundrelle.Game that holds the type: empty for none, null for a type that the compiler added.</summary>
    private static string? FolderOf(Type type)
        => type.Namespace?.StartsWith(Game, StringComparison.Ordinal) == true ? type.Namespace.Split('.').ElementAtOrDefault(2) ?? "" : null;
}
