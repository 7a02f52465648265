using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Consent;

/// <summary>Lets the player choose about personalised adverts before they consent. The choice is stored with the consent.</summary>
public sealed class GDPR_TermsPrivacy : Popup
{
    private const float CloseDelay = 0.4f;
    private const float UndoDelay = 0.05f;

    public Toggle? btnYes { get => field.Live(); set; }

    public Toggle? btnNo { get => field.Live(); set; }

    /// <summary>Sets both toggles from the record.</summary>
    public void SetValueAfterConfomtion()
    {
        bool areOn = GDPRController.UserGDPR_Data.ads_personalized_status;
        btnYes?.IsOn = areOn;
        btnNo?.IsOn = !areOn;
    }

    [Bound]
    public void onYesToggleButtonClick(bool isOn)
    {
        if (!TakeToggle(isOn))
            return;
        GDPRController.UserGDPR_Data.ads_personalized_status = true;
        GDPRController.UserGDPR_Data.ads_personalized_timeStamp = GDPRController.instance.GetCurrentTimeStamp();
    }

    [Bound]
    public void onNoToggleButtonClick(bool isOn)
    {
        if (!TakeToggle(isOn))
            return;
        GDPRController.UserGDPR_Data.ads_personalized_status = false;
        Open("GDPR_TermsPrivacyConformation")?.Get<AdsRefusal>()?.Opener = Object;
    }

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close, CloseDelay);

    protected override void OnEnable() => SetValueAfterConfomtion();

    /// <summary>Exactly one toggle is on: both follow the record a moment after each click.</summary>
    private bool TakeToggle(bool isOn)
    {
        GameUIController.instance.PlayButtonTapSound(ButtonTypes.blue_button_type_1);
        Later(UndoDelay, SetValueAfterConfomtion);
        return isOn;
    }
}
