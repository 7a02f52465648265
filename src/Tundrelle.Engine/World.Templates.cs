using System.Numerics;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine;

public sealed partial class World
{
    private readonly HashSet<Blueprint> _reported = [];

    /// <summary>
    /// Makes an object, called the template's name and "(Clone)", from the template at that path. A template that does not
    /// exist is reported and gives an empty object, so that the game goes on.
    /// </summary>
    /// <param name="path">Without extension, whatever the case: "Prefabs/GamePlay/Block".</param>
    /// <param name="parent">The scene itself when none is given.</param>
    /// <param name="place">In the world; without one the template's own place in the parent.</param>
    public SceneObject Spawn([NamesContent(ContentKind.Template)] string path, SceneObject? parent = null, Vector3? place = null)
    {
        if (Content.Templates.Find(path) is { } blueprint)
        {
            if (blueprint.Faults.Count > 0 && _reported.Add(blueprint))
                ReportFaults(blueprint);
            return blueprint.Make(this, parent, place);
        }
        Log.Error($"There is no template '{path}'.");
        return new SceneObject(this, path[(path.LastIndexOf('/') + 1)..] + "(Clone)", parent);
    }

    private void ReportFaults(Blueprint blueprint)
    {
        foreach (var fault in blueprint.Faults)
            Log.Error(fault.ToString());
    }
}
