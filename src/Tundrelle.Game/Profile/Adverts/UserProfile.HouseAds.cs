using Tundrelle.Game.Profile.Adverts;

namespace Tundrelle.Game.Profile;

public sealed partial class UserProfile
{
    private sealed partial class Shared
    {
        public IReadOnlyList<OtherGamesBanner> SpotAdPriorityList = [];
    }

    /// <summary>The promoted games in priority order.</summary>
    public static IReadOnlyList<OtherGamesBanner> SpotAdPriorityList => Static.SpotAdPriorityList;

    /// <summary>Replaces the promoted games, in memory and in their document.</summary>
    public void AddDataToSpotAdXML(IEnumerable<OtherGamesBanner> priorityList)
    {
        xdoc_SpotAd.RemoveAll(OtherGamesBanner.EntryName);
        xdoc_SpotAd.Entries.AddRange(priorityList.Select(static game => game.Write()));
        xdoc_SpotAd.Save();
        FillSpotAdPriorityList();
    }

    /// <summary>Reads the promoted games from their document; entries without an id are ignored.</summary>
    public void FillSpotAdPriorityList()
        => Static.SpotAdPriorityList = [.. xdoc_SpotAd.All(OtherGamesBanner.EntryName).Select(OtherGamesBanner.Read).Where(static game => game.ID != 0)];
}
