using Tundrelle.Engine.Templates;
using Tundrelle.Play.Checks.Code;

namespace Tundrelle.Play.Checks;

/// <summary>Finds the nodes of templates by name, as code does.</summary>
/// <param name="spawned">The templates that a class names.</param>
internal sealed class TemplateNodes(TemplateLibrary templates, ILookup<Type, string> spawned)
{
    private readonly ILookup<string, (Blueprint Template, int Node)> _byName = (
        from path in templates.Paths
        let template = templates.Find(path)!
        from place in template.Nodes.Select(static (node, index) => (node.Name, Index: index))
        select (place.Name, Place: (template, place.Index))).ToLookup(static entry => entry.Name, static entry => entry.Place);

    private readonly Dictionary<Type, HashSet<Blueprint>> _holders = [];

    /// <summary>
    /// Whether a class finds the path "a/b/c", or one such as "star-#/light" that it composes. A component finds it in a template that
    /// holds the component or that it spawns, or in the only one that has such a path; other classes in any template.
    /// </summary>
    public bool Has(string path, Type user)
    {
        string[] names = path.Split('/');
        var fits = Array.ConvertAll(names, static name => TextFlow.IsComposed(name) ? TextFlow.Pattern(name).IsMatch : (Func<string, bool>)name.Equals);
        var ends = TextFlow.IsComposed(names[^1]) ? _byName.Where(nodes => fits[^1](nodes.Key)).SelectMany(static nodes => nodes) : _byName[names[^1]];
        var found = ends.Where(place => EndsAt(place.Template, place.Node, fits)).Select(static place => place.Template).Distinct().ToList();
        var holders = HoldersOf(user);
        return found.Count == 1 || found.Exists(template => holders.Count == 0 || holders.Contains(template) || spawned[user].Contains(template.Path));
    }

    private static bool EndsAt(Blueprint template, int node, Func<string, bool>[] fits)
    {
        for (int i = fits.Length - 1; i >= 0; i--)
        {
            if (node < 0 || !fits[i](template.Nodes[node].Name))
                return false;
            node = template.Nodes[node].Parent;
        }
        return true;
    }

    private HashSet<Blueprint> HoldersOf(Type component)
    {
        if (!_holders.TryGetValue(component, out var holders))
        {
            _holders[component] = holders = [.. templates.Paths.Select(path => templates.Find(path)!)
                .Where(template => template.Nodes.Any(node => node.Parts.Any(part => component.IsAssignableFrom(part.Type))))];
        }
        return holders;
    }
}
