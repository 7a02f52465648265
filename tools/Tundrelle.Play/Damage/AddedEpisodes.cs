using System.Text;
using Tundrelle.Game.Cloud.Ports;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Levels.Lines;

namespace Tundrelle.Play.Damage;

/// <summary>What an operator puts into the cloud to add short episodes after the last one that ships.</summary>
internal static class AddedEpisodes
{
    private const int Episodes = 2;
    private const int Levels = 2;

    public static int LastShippedLevel => LevelSet.Normal.Slots.Count;

    public static void Publish(BackEnd cloud, Func<string> levelText)
    {
        int level = LastShippedLevel + 1;
        int firstEpisode = LastShippedLevel / LevelSet.LevelsPerEpisode + 1;
        foreach (int episode in Enumerable.Range(firstEpisode, Episodes))
        {
            Put($"Episode-{episode}/Episode.xml", Describe(level));
            for (int end = level + Levels; level < end; level++)
                Put($"Episode-{episode}/Level-{level}.xml", levelText());
        }
        cloud.Tables.Put(Schema.EpisodeAnnouncements, new()
        {
            ["Platform"] = "Google", ["AppVersion"] = KeyManager.Instance.Version, ["TotalLevels"] = LastShippedLevel + (Episodes * Levels),
        });

        void Put(string key, string text) => cloud.Objects.Put(Bucket.Levels, key, Encoding.UTF8.GetBytes(text));
    }

    private static string Describe(int first) => $"""
        <Episode name="Added" levels="{Levels}">
          <HardLevels value="{first}" />
          <ReviewLevels value="{first}" />
          <EpisodeCompleteReward id="11;2" count="10;1" />
          <LevelSymbols><symbol id="Yeti" value="{first}" /></LevelSymbols>
          <AlternateLevels>
            <LevelNos value="{first}" />
            <NonDailyPlaying day="2" interval="3" />
            <Easy staticCount="4,8" interval="5" paying="6" payingInterval="7" />
            <superAlternate day="9" interval="10" />
          </AlternateLevels>
          <LoadingTip><Tip id="7" levels="{first}" /></LoadingTip>
        </Episode>
        """;
}
