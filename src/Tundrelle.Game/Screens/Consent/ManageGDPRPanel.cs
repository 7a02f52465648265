using Tundrelle.Engine.Text;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Consent;

/// <summary>Makes the consent panel say what the game sends with the settings at hand.</summary>
public sealed class ManageGDPRPanel : Component
{
    public Label? txtSent { get => field.Live(); set; }

    protected override void OnEnable()
    {
        bool usesCloud = Constants.AWSSync && new CloudSettings(KeyManager.Instance).UsesAws;
        bool downloadsAds = Ads.HouseAdsFeature.UsesWebFolder;
        txtSent?.setTextWithID((usesCloud, WebServer.HasHost) switch
        {
            (true, true) => downloadsAds ? "txt_consent_cloud_web_pictures" : "txt_consent_cloud_web",
            (true, false) => downloadsAds ? "txt_consent_cloud_pictures" : "txt_consent_cloud",
            (false, true) => downloadsAds ? "txt_consent_web_pictures" : "txt_consent_web",
            _ => downloadsAds ? "txt_consent_pictures" : "txt_consent_offline",
        });
        Object.RestartTween("0", below: true);
    }
}
