using Tundrelle.Engine;
using Tundrelle.Engine.Templates;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>Every level can be read and holds only elements that the board supports.</summary>
internal sealed class LevelsPlayable : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content) => LevelsIn.Of(content).Unreadable;
}
