using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Play.Games;

namespace Tundrelle.Play.Checks.Levels;

/// <summary>The simple player wins every level sooner or later, and the game reports no errors while it tries.</summary>
internal sealed class LevelsWinnable : ICheck
{
    private const int Tries = 50;

    public IEnumerable<ContentFault> Run(GameContent content) =>
        from found in LevelsIn.Readable(content)
        let fault = Play(new LevelChoice(Path.GetFileNameWithoutExtension(found.File), 1, found.Level))
        where fault is not null
        select new ContentFault(found.File, 0, fault);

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
