using Tundrelle.Game.Cloud;

namespace Tundrelle.Game.Screens.Consent;

/// <summary>The confirmation of the first launch's question and of the switch in the settings. It stores the refusal at once.</summary>
public sealed class GDPR_PersonalizedConformation : AdsRefusal
{
    protected override void OnRefused()
    {
        GDPRController.instance.StorePersonalizedAds();
        if (Opener?.Get<GDPR_Personalized>() is not null)
            GDPRController.instance.onStartGamePlayEvent();
        else
            DataBaseManager.instance.SetGDPRPersonalize(GDPRController.UserGDPR_Data);
    }
}
