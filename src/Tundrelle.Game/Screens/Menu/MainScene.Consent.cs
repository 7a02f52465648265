using Tundrelle.Engine.Binding;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Consent;
using Tundrelle.Game.Screens.Start;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Menu;

public sealed partial class MainScene
{
    private const float ConsentDelay = 0.4f;
    private const float CountryDelay = 0.3f;
    private const int AssumedAge = 50;

    private bool _hasAgreed;

    private SceneObject? ConsentPanel => Object.Find("GDPR-Confirmation");

    /// <summary>Consents without the question about personalised adverts.</summary>
    [Bound]
    [Dormant("the panel's button calls OnGDPRAccpetButtonPressed")]
    public void OnConsentAgreeButtonPressed() => GameUIController.instance.AnswerTap(this, OnConsentAgreeButtonCalled, delay: 0);

    /// <summary>Consents; a European player who has not chosen yet is then asked about personalised adverts.</summary>
    [Bound]
    public void OnGDPRAccpetButtonPressed() => GameUIController.instance.AnswerTap(this, Accept, delay: 0);

    [Bound]
    public void OnGDPRTermButtonPressed()
        => GameUIController.instance.AnswerTap(this, static () => StackManager.instance.SpawnUIScreen("GDPR_TermsPrivacy"), ConsentDelay);

    private void AskForConsent()
    {
        if (GDPRController.instance.IsConsentTaken)
        {
            World.Preferences.SetInt(StoredKeys.PersonalizeEnabled, 1);
            return;
        }
        ConsentPanel?.Active = true;
        GDPRController.HasRefused = false;
    }

    private void Accept()
    {
        World.Preferences.SetInt(StoredKeys.PersonalizeEnabled, 1);
        World.Preferences.SetInt("userage", AssumedAge);
        GDPRController.instance.ReceiveConsent();
        Later(CountryDelay, OnCountryKnown);
    }

    private static void OnCountryKnown()
    {
        if (GDPRController.instance.isEuropeCountry && !GDPRController.UserGDPR_Data.ads_personalized_modified)
            StackManager.instance.SpawnUIScreen("GDPR_Personalized");
        else
            GDPRController.instance.onStartGamePlayEvent();
    }

    private void OnConsentAgreeButtonCalled()
    {
        if (_hasAgreed)
            return;
        _hasAgreed = true;
        GDPRController.instance.ReceiveConsent();
        GDPRController.instance.SetGDPR_Data();
        // The panel's buttons take no click while it slides out.
        InputController.instance.DisableInputForDelay(ConsentDelay);
        ConsentPanel?.RestartTween("1", below: true);
        ShowContent();
        Later(ConsentDelay, OnConsentAgreeButton);
    }

    private void OnConsentAgreeButton()
    {
        GDPRController.HasRefused = false;
        ConsentPanel?.Active = false;
        Get<MainMenuLoader>()?.EnableControllersFirstTime();
        EnablePlayButton();
    }
}
