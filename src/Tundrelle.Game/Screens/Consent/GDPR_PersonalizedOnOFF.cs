using Tundrelle.Engine.Binding;
using Tundrelle.Game.Cloud;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Consent;

/// <summary>The switch for personalised adverts that the settings open.</summary>
public sealed class GDPR_PersonalizedOnOFF : Popup
{
    private const float Delay = 0.4f;

    /// <summary>Shows while personalised adverts are off.</summary>
    public SceneObject? btn_On { get => field.Live(); set; }

    public SceneObject? btn_Off { get => field.Live(); set; }

    [Bound]
    public void OnOnButtonPressed() => Answer(TurnOn, Delay);

    [Bound]
    public void OnOffButtonPressed() => Answer(TurnOff, Delay);

    [Bound]
    public void OnCloseButtonPressed() => Answer(Close, Delay);

    protected override void OnEnable()
    {
        bool areOn = GDPRController.UserGDPR_Data.ads_personalized_status;
        btn_Off?.Active = areOn;
        btn_On?.Active = !areOn;
    }

    private void TurnOn()
    {
        GDPRController.instance.ChoosePersonalizedAds(true);
        GDPRController.instance.StorePersonalizedAds();
        DataBaseManager.instance.SetGDPRPersonalize(GDPRController.UserGDPR_Data);
        Close();
    }

    private void TurnOff() => Open("GDPR_PersonalizedConformation")?.Get<AdsRefusal>()?.Opener = Object;
}
