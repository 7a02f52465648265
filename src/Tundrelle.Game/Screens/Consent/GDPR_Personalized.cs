using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ui.Languages;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Consent;

/// <summary>Asks a European player once, after the consent panel, whether adverts may be personalised.</summary>
public sealed class GDPR_Personalized : Popup, INavigationController
{
    private const float AcceptDelay = 0.3f;
    private const float RefuseDelay = 0.4f;

    private static readonly string[] s_lines = ["txtRewardsAdsDesc_1", "txtRewardsAdsDesc_2", "txtRewardsAdsDesc_3", "txtRewardsAdsDesc_4"];

    public Label? middleText { get => field.Live(); set; }

    /// <summary>The player must choose.</summary>
    public bool OnBackButton() => GDPRController.UserGDPR_Data.ads_personalized_modified;

    [Bound]
    public void OnAcceptButtonPressed() => Answer(Accept, AcceptDelay);

    [Bound]
    public void OnNoThanksButtonPressed() => Answer(Decline, RefuseDelay);

    protected override void OnEnable() => middleText?.Text = string.Join('\n', s_lines.Select(LocaleManager.instance.GetTextFromID));

    private void Accept()
    {
        GDPRController.instance.ChoosePersonalizedAds(true);
        GDPRController.instance.onStartGamePlayEvent();
        Close();
    }

    private void Decline() => Open("GDPR_PersonalizedConformation")?.Get<GDPR_PersonalizedConformation>()?.Opener = Object;
}
