using Tundrelle.Engine;
using Tundrelle.Engine.Templates;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Map.Episodes;

namespace Tundrelle.Play.Checks;

/// <summary>The box of every shipped episode has a list of rewards.</summary>
internal sealed class EpisodeBoxesFilled : ICheck
{
    public IEnumerable<ContentFault> Run(GameContent content)
    {
        string file = content.Files.FileOf(EpisodeRewards.ContentPath) ?? EpisodeRewards.ContentPath;
        try
        {
            var table = content.Files.Parsed(EpisodeRewards.ContentPath, EpisodeRewards.Read);
            return
                from episode in content.Files.Parsed("EpisodeLastLevels", EpisodeLevels.ReadTable) ?? []
                where table?.ListOf(episode.episodeNumber) is null or []
                select new ContentFault(file, 0, $"the box of episode {episode.episodeNumber} has no rewards");
        }
        catch (FormatException error)
        {
            return [new ContentFault(file, 0, error.Message)];
        }
    }
}
