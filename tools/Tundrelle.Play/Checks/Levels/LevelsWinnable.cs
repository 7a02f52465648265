using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>The simple player wins every level sooner or later, and the game reports no errors while it tries.</summary>
/// <param name="all">Plays every level, not only the hand-made ones and one of each outline.</param>
internal sealed class LevelsWinnable(bool all = false) : ICheck
{
    private const int Tries = 50;

    public IEnumerable<ContentFault> Run(GameContent content) => LevelsIn.Faults(LevelsIn.Of(content).ToPlay(all), static found => Play(found.Level));

    private static string? Play(LevelChoice level)
    {
        for (ulong seed = 1; seed <= Tries; seed++)
        {
            var result = GameResult.Play(level, seed);
            if (result.Problem is not null)
                return $"seed {seed}: {result.Problem}";
            if (result.Stars > 0)
                return null;
        }
        return $"the simple player lost all {Tries} games";
    }
}
