using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Consent;

/// <summary>The confirmation of the terms popup. Any answer but yes leaves personalised adverts on.</summary>
public sealed class GDPR_TermsPrivacyConformation : AdsRefusal, IWindowClosed
{
    public void OnWindowClosed()
    {
        if (isAgree || Opener?.Get<GDPR_TermsPrivacy>() is not { } terms)
            return;
        GDPRController.UserGDPR_Data.ads_personalized_status = true;
        terms.SetValueAfterConfomtion();
    }
}
