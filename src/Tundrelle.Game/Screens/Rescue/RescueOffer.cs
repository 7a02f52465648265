using System.Globalization;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Text;
using Tundrelle.Game.Ads;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Screens.Hud;
using Tundrelle.Game.Services;
using Tundrelle.Game.Shop;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Screens.Rescue;

/// <summary>
/// A popup that sells extra moves for a lost level. Closing it is a refusal, unless it gives way to another window of the
/// rescue, which opens a new offer in its turn.
/// </summary>
public abstract class RescueOffer : Popup, IWindowClosed, IPausesLevel
{
    private const int FirstPrice = 12;
    private const int PriceStep = 3;
    private const int MostSteps = 6;

    /// <summary>With more coin rescues than this the player is reported as a regular user of them.</summary>
    private const int FewCoinRescues = 2;

    private bool _isRefusal = true;

    /// <summary>How many rescues taken in this level raise the price.</summary>
    public static int RescueUseCountInLevel => Math.Min(MostSteps, GameProcess.instance?.isRescueUsedCount ?? 0);

    public static int coinsToRescue => FirstPrice + PriceStep * RescueUseCountInLevel;

    public Label? txtCoinValue { get; set; }

    public SceneObject? VideoButton { get; set; }

    protected static GamePlayUI Hud => GamePlayUI.instance;

    /// <summary>Where analytics says that a rescue was bought.</summary>
    protected static string Location => NowPlaying.IsTournament
        ? FirebaseController.Instance.CurrentRunningTournaments_LevelEvent("rescue")
        : FirebaseController.Instance.CurrentRunningTournaments("rescue");

    /// <summary>Opens the offer again without counting it as a new one.</summary>
    public static void Reopen() => Open("RescueScreen-Ad");

    [Bound]
    public virtual void OnWatchButtonPress() => Answer(ShowVideo, 0);

    public void OnWindowClosed()
    {
        CancelCalls();
        if (!_isRefusal)
            return;
        InputController.instance.DisableInputForDelay(1);
        Hud.OnGameRescueFinished(rescueStatus: false, isFromSpin: false);
    }

    protected override void OnEnable()
    {
        FirebaseController.analytics.LogScreenName(NowPlaying.Tournament?.Levels switch
        {
            null => ScreenName.rescue,
            5 => ScreenName.level_5_rescue,
            _ => ScreenName.level_10_rescue,
        });
        InputController.instance.DisableInputForDelay(0.5f);
        Hud.AwaitRescue();
        txtCoinValue?.Text = coinsToRescue.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Takes the price, or gives way to the shop when the coins do not suffice.</summary>
    protected bool TryToPay()
    {
        int price = coinsToRescue;
        if (!UserProfile.DeductCurrency(price, shouldUpdateAWS: false))
        {
            Leave();
            StackManager.instance.OpenShopScreen(ShopOpener.Rescue("RescueScreen", Reopen));
            return false;
        }
        UserProfile.instance?.UpdateLevelField(UpdatedLevelDataField.TotalCoinsSpend, price);
        FirebaseController.analytics.LogVirtualCurrencySpent(VirtualCurrency.Coin, Location, price);
        if (World.Preferences.AddInt("RescueUsingGems") > FewCoinRescues)
            FirebaseController.analytics.SetUserProperty(UserProperty.RescueUser, ">2");
        return true;
    }

    protected virtual void OnVideoStarted() { }

    protected virtual void RescueComplete(bool hasWatchedVideo)
    {
        Leave();
        Hud.OnGameRescueFinished(rescueStatus: true, isFromSpin: false, hasWatchedVideo);
    }

    /// <summary>Closes the popup without a refusal.</summary>
    protected void Leave()
    {
        _isRefusal = false;
        Close();
    }

    /// <summary>Plays a video for the moves. Each popup offers one; the other buttons then close the gap.</summary>
    protected void ShowVideo()
    {
        if (!RewardedVideo.Show(this, AdPlacement.Rescue, OnVideoWatched, isCounted: true))
        {
            Leave();
            Open("CommonPopup_rescue");
            return;
        }
        VideoButton?.Active = false;
        Object.RestartTween("no-video", below: true);
        OnVideoStarted();
    }

    private void OnVideoWatched()
    {
        UserProfile.instance?.UpdateLevelField(UpdatedLevelDataField.FreeRescue, 1);
        RescueComplete(hasWatchedVideo: true);
        FirebaseController.analytics.Log_WatchVideoLocations(Location);
    }
}
