using Tundrelle.Engine;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Play.Checks;

/// <summary>One rule that all shipped content keeps.</summary>
internal interface ICheck
{
    IEnumerable<ContentFault> Run(GameContent content);
}
