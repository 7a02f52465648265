using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Replays;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>A level's preset candies neither match nor fall before the first move.</summary>
/// <param name="all">Opens every level, not only the hand-made ones and one of each outline.</param>
internal sealed class DrawnCandiesStay(bool all = false) : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content) => LevelsIn.Faults(LevelsIn.Of(content).ToPlay(all), static found => FaultOf(found.Level));

    public static string? FaultOf(LevelChoice level) => PresetCandies.FaultOf(level.Document.Grid, seed => new LevelGame(level, seed).Board);
}
