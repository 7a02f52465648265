using Tundrelle.Engine;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Play.Checks;

/// <summary>Every sheet of clips can be read.</summary>
sealed class ClipsLoad : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content)
        => content.Clips.Names.SelectMany(name => content.Clips.Find(name)!.Faults);
}
