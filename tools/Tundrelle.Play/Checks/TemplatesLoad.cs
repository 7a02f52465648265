using Tundrelle.Engine;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Play.Checks;

/// <summary>Every template can be read: its elements, properties and values exist, as do the pictures and sounds it names.</summary>
internal sealed class TemplatesLoad : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content)
        => content.Templates.StyleFaults.Concat(content.Templates.Paths.SelectMany(path => content.Templates.Find(path)!.Faults));
}
