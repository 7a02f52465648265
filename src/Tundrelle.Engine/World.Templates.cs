using System.Numerics;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Scenes;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Engine;

public sealed partial class World
{
    private readonly HashSet<Blueprint> _reported = [];

    /// <summary>
    /// Instantiates a template; the object gets the template's name plus "(Clone)". A missing template is logged and gives an
    /// empty object, so that the game keeps running.
    /// </summary>
    /// <param name="path">Without extension, case-insensitive: "Prefabs/GamePlay/Block".</param>
    /// <param name="parent">Defaults to the scene root.</param>
    /// <param name="place">The world position; defaults to the template's local position.</param>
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
