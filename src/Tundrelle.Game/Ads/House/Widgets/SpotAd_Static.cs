using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House.Widgets;

/// <summary>A button with a game of the built-in list, which needs no download. After each click it shows another one.</summary>
public sealed class SpotAd_Static : Component
{
    private const float ClickDelay = 0.7f;
    private const float ChangeDelay = 0.2f;

    public SceneObject SpotAdObj { get; set; } = null!;

    public SpotAdDetails? currentDisplayedSpotAD { get; private set; }

    [Bound]
    public void OnSpotAdClicked() => GameUIController.instance.AnswerTap(this, OnSpotAdClick, ClickDelay, ClickDelay);

    public void ChangeSpotAd()
    {
        var catalogue = SpotAdController.instance;
        if (catalogue.SpotAdDataList_Local.Where(game => game != currentDisplayedSpotAD).ToList() is not [_, ..] others)
            return;
        currentDisplayedSpotAD = World.Looks.Pick(others);
        SpotAdObj.Find<Image>("spot_ad_Image")!.Picture = catalogue.LoadSpotAdIcon_Resource(currentDisplayedSpotAD.IconName);
        SpotAdObj.Active = true;
    }

    protected override void OnFirstFrame()
    {
        if (HouseAdSettings.IsOn)
            ChangeSpotAd();
    }

    private void OnSpotAdClick()
    {
        StackManager.instance.SpawnUIScreen(MoreGamesWindows.BuiltIn);
        Later(ChangeDelay, ChangeSpotAd);
    }
}
