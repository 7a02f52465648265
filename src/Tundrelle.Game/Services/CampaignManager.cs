using Tundrelle.Game.Services.Settings;

namespace Tundrelle.Game.Services;

/// <summary>Where this installation came from. A desktop has no install referrer, so the distributor names it in the settings.</summary>
[Dormant("nothing asks for the source of an installation")]
public sealed class CampaignManager
{
    public static CampaignManager instance => World.Current.Shared<CampaignManager>();

    public string CampaignSource => KeyManager.Instance.GetFieldValue_string(nameof(CampaignSource), "NA");
}
