using Tundrelle.Engine;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Play.Checks;

/// <summary>A rule that all shipped content must satisfy.</summary>
internal interface ICheck
{
    IEnumerable<ContentFault> Run(GameContent content);
}
