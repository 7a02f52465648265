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

namespace Tundrelle.Game.Screens.Wheel;

/// <summary>
/// The wheel of extra moves. Its slot is drawn when it opens; the player's stop only decides when it lands. Closed without a
/// stop, it brings the rescue offer back.
/// </summary>
public sealed class SpinScreen : Popup, INavigationController, IWindowClosed, IPausesLevel
{
    private const string FirstSpinKey = "isFirstSpin";
    private const int FirstSlot = 6;

    /// <summary>The chances of the slots 1 to 8, in percent.</summary>
    private static readonly int[] s_freeWeights = [12, 13, 13, 10, 12, 15, 13, 12];
    private static readonly int[] s_paidWeights = [2, 30, 1, 10, 1, 25, 1, 30];

    private const float VideoStopDelay = 0.3f;
    private const float PointerWag = 16;
    private const float PointerWagSeconds = 0.8f;

    private SceneObject _stopButton = null!;
    private bool _isOpenShopScreen;
    private bool _isPrizeClaimed;

    public static int coinsforSpin => FirebaseController.remoteConfig.spin_purchase_coin;

    /// <summary>The stop of a wheel that is not free costs a video, not coins, as long as one is available.</summary>
    internal static bool TakesVideo => FirebaseController.remoteConfig.video_in_spin == 1 && RewardedVideo.IsAvailable(AdPlacement.Rescue);

    public SpinWheel FreeSpin { get; set; } = null!;

    public SpinWheel PaidSpin { get; set; } = null!;

    public SceneObject FreeStop { get; set; } = null!;

    public SceneObject PaidStop { get; set; } = null!;

    public SceneObject VideoStop { get; set; } = null!;

    /// <summary>Shown when the stop costs coins.</summary>
    public SceneObject? CoinCounter { get; set; }

    public Label? Price { get; set; }

    public SceneObject? CloseBtn { get; set; }

    /// <summary>Takes the close button's place after a stop.</summary>
    public SceneObject? GrayClose { get; set; }

    public WheelLights? Lights { get; set; }

    public SpinTikSound? Pointer { get; set; }

    public bool isFreeSpin { get; private set; }

    /// <summary>A stop was accepted, and paid for if the wheel is not free.</summary>
    public bool isSpinStop { get; private set; }

    /// <summary>The slot that was drawn, 1 to 8.</summary>
    public int ResultPower { get; private set; }

    public SpinWheel ActiveSpin => isFreeSpin ? FreeSpin : PaidSpin;

    /// <summary>Draws a slot by the weights of the free or the paid wheel.</summary>
    public static int Draw(bool isFree, Chance chance)
    {
        int[] weights = isFree ? s_freeWeights : s_paidWeights;
        int slot = 0;
        for (int ticket = chance.Range(0, weights.Sum()); ticket >= 0; slot++)
            ticket -= weights[slot];
        return slot;
    }

    [Bound]
    public void OnStopButtonPressed()
    {
        if (!isSpinStop)
            Answer(isFreeSpin ? StopForFree : CheckForCoinValue, 0);
    }

    [Bound]
    public void OnStopSpinByVideoButton()
    {
        if (!isSpinStop)
            Answer(() => RewardedVideo.ShowOrExplain(this, AdPlacement.Rescue, () => Later(VideoStopDelay, StopForPrice)));
    }

    [Bound]
    public void OnCloseButtunPressed() => Answer(Close);

    /// <summary>After a stop only the result closes the wheel, or the coins would be wasted.</summary>
    public bool OnBackButton() => !isSpinStop || _isPrizeClaimed;

    public void OnWindowClosed()
    {
        Stop(nameof(OnStartSpin));
        if (_isPrizeClaimed)
            GamePlayUI.instance.OnGameRescueFinished(rescueStatus: true, isFromSpin: true);
        else if (!_isOpenShopScreen)
            GamePlayUI.instance.OpenRescueScreen();
    }

    protected override void OnEnable()
    {
        FirebaseController.analytics.LogScreenName(ScreenName.spin_screen);
        isFreeSpin = Spin_Timer.IsSpinFree;
        (FreeSpin.Object.Active, PaidSpin.Object.Active) = (isFreeSpin, !isFreeSpin);
        _stopButton = isFreeSpin ? FreeStop : TakesVideo ? VideoStop : PaidStop;
        foreach (var button in (SceneObject[])[FreeStop, PaidStop, VideoStop])
            button.Active = button == _stopButton;
        CoinCounter?.Active = PaidStop.Active;
        Price?.Text = coinsforSpin.ToString(CultureInfo.InvariantCulture);
        Pointer?.Wheel = ActiveSpin;
        ResultPower = World.Preferences.GetInt(FirstSpinKey) == 0 ? FirstSlot : Draw(isFreeSpin, World.Rules);
        World.Preferences.SetInt(FirstSpinKey, 1);
        SetStopButtonStatus(false);
        Start(nameof(OnStartSpin), OnStartSpin());
    }

    private IEnumerator<Wait> OnStartSpin()
    {
        yield return Wait.Seconds(1);
        yield return Start(ActiveSpin.SpeedUp());
        Lights?.RoundSeconds = 0.5f;
        Later(1, () => SetStopButtonStatus(!isSpinStop));
        yield return Start(ActiveSpin.TurnUntil(() => isSpinStop));
        Lights?.RoundSeconds = 1;
        yield return Start(ActiveSpin.LandOn(ResultPower));
        if (!World.IsHeadless)
            ShowWin();
        OpenResult();
    }

    private void StopForFree() => AcceptStop(UserProperty.ACC_RescueFreeSpinP);

    private void StopForPrice() => AcceptStop(UserProperty.ACC_RescueSpinP);

    private void CheckForCoinValue()
    {
        if (UserProfile.DeductCurrency(coinsforSpin, shouldUpdateAWS: false))
        {
            FirebaseController.analytics.LogVirtualCurrencySpent(VirtualCurrency.Coin, VirtualItem.Spin, coinsforSpin);
            StopForPrice();
            return;
        }
        _isOpenShopScreen = true;
        Close();
        StackManager.instance.OpenShopScreen(ShopOpener.Spin(GamePlayUI.instance.OpenSpinScreen));
    }

    private void AcceptStop(UserProperty way)
    {
        isSpinStop = true;
        GameProcess.CountRescue(way);
        CloseBtn?.Active = false;
        GrayClose?.Active = true;
        SetStopButtonStatus(false);
    }

    private void SetStopButtonStatus(bool isActive)
    {
        _stopButton.Find("Green-Stop")?.Active = isActive;
        _stopButton.Find("Gray_Stop")?.Active = !isActive;
    }

    /// <summary>What is seen of the wheel around the result.</summary>
    private void ShowWin()
    {
        ActiveSpin.ShowWin();
        Lights?.HasWon = true;
        if (Pointer is not { Object: var pointer })
            return;
        Pointer.Enabled = false;
        pointer.PunchAngle(PointerWag, PointerWagSeconds, vibrations: 7);
    }

    private void OpenResult()
    {
        _isPrizeClaimed = true;
        if (isFreeSpin)
            Spin_Timer.StartSpinTimer();
        InputController.instance.EnableInput();
        Open("Spin_Reward")!.Get<Spin_Reward>()!.SetMovesCount(ActiveSpin.Moves[ResultPower - 1], Object);
    }
}
