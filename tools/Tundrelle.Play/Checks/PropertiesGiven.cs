using System.Reflection;
using Tundrelle.Engine;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Play.Checks;

/// <summary>
/// A template gives its components all that they cannot do without: the objects and components that a property declares as never
/// null. A component that gets none of several is a variant that shows none of them.
/// </summary>
internal sealed class PropertiesGiven : ICheck
{
    private readonly NullabilityInfoContext _nullability = new();
    private readonly Dictionary<Type, string[]> _needed = [];

    public IEnumerable<ContentFault> Run(GameContent content) =>
        from path in content.Templates.Paths
        from node in content.Templates.Find(path)!.Nodes
        from part in node.Parts
        let missing = NeededBy(part.Type).Except(part.Settings.Select(static setting => setting.Property)).ToList()
        where missing.Count is 1 || missing.Count < NeededBy(part.Type).Length
        from property in missing
        let line = part.Settings.Count > 0 ? part.Settings[0].Line : 1
        select new ContentFault($"content/templates/{path}.xml", line, $"{part.Type.Name} on '{node.Name}' needs {property}");

    private string[] NeededBy(Type type)
    {
        if (!_needed.TryGetValue(type, out string[]? names))
        {
            _needed[type] = names = [.. type.GetProperties()
                .Where(property => property is { SetMethod.IsPublic: true, GetMethod.IsPublic: true }
                    && (property.PropertyType == typeof(SceneObject) || property.PropertyType.IsAssignableTo(typeof(Component)))
                    && _nullability.Create(property).WriteState == NullabilityState.NotNull)
                .Select(static property => property.Name)];
        }
        return names;
    }
}
