using Tundrelle.Engine.Scenes;

namespace Tundrelle.Engine.Templates;

/// <summary>The description of one component, with its settings.</summary>
public sealed class BlueprintPart
{
    private readonly ComponentType _type;
    private readonly List<Setting> _settings = [];

    internal BlueprintPart(ComponentType type) => _type = type;

    public Type Type => _type.Type;

    public IReadOnlyList<Setting> Settings => _settings;

    internal ComponentProperty? Find(string property) => _type.Find(property);

    /// <summary>A later setting of a property replaces an earlier one.</summary>
    internal void Set(Setting setting)
    {
        _settings.RemoveAll(s => s.Property == setting.Property);
        _settings.Add(setting);
    }

    internal void AddTo(SceneObject thing)
    {
        var component = thing.Add(_type.Make());
        foreach (var setting in _settings)
        {
            if (!setting.NeedsNodes)
                setting.Apply(component, []);
        }
    }

    internal void SetReferences(Component component, SceneObject[] made)
    {
        foreach (var setting in _settings)
        {
            if (setting.NeedsNodes)
                setting.Apply(component, made);
        }
    }
}
