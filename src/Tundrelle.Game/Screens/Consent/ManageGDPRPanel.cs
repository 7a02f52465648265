using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Services;
using Tundrelle.Game.Services.Settings;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Screens.Consent;

/// <summary>Makes the consent panel say what the game sends with the current settings, and drops it in once the menu is seen.</summary>
public sealed class ManageGDPRPanel : Component
{
    /// <summary>By then the loading picture has faded into the menu.</summary>
    private const float DropDelay = 0.75f;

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
        var opacity = Object.GetOrAdd<OpacityGroup>();
        opacity.Alpha = 0;
        Later(DropDelay, () =>
        {
            opacity.Alpha = 1;
            Object.RestartTween("0", below: true);
            GameUIController.instance.PlayPopupSound();
        });
    }
}
