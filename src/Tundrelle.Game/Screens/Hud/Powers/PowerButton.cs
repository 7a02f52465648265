using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Board;
using Tundrelle.Game.Profile;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Audio;

namespace Tundrelle.Game.Screens.Hud.Powers;

/// <summary>One button of the power bar: shutters with the level that opens them, or the power's picture with its count, a "+" or a video icon.</summary>
public sealed class PowerButton : Component
{
    /// <summary>A bought count shows once the purchase popup has closed.</summary>
    private const float PurchaseDelay = 0.8f;

    private const float RevealSeconds = 0.1f;
    private const float SplashSeconds = 0.5f;

    private int _shown;

    public int Id { get; set; }

    public bool IsDimmed { get; private set; }

    /// <summary>The badge before the last change, so that a purchase can reveal its count late.</summary>
    private int Before { get; set; }

    public bool IsUnlocked => GameProcess.IsPowerUnlocked(Id);

    public int Count => UserProfile.instance?.GetPowerCount(Id) ?? 0;

    /// <summary>A press plays a video for a free power.</summary>
    public bool OffersVideo => Part("watch-video-icon").IsActiveInScene;

    /// <summary>The rays that draw attention to it when few moves are left.</summary>
    public SceneObject HintRays => Part("Image-rays-moves");

    /// <summary>The rays behind an armed power.</summary>
    public SceneObject ArmedRays => Part("Image-rays");

    /// <summary>Shows the lock or the stock.</summary>
    /// <param name="offersVideo">With none left, shows the video icon in place of the "+".</param>
    public void Show(bool offersVideo = false)
    {
        Stop(nameof(SetPowerPurchaseParticle));
        bool isOpen = IsUnlocked;
        Part("power-lock").Active = !isOpen;
        Part("txt-opens").Get<Label>()!.Text = GameProcess.UnlockLevelOf(Id) is > 0 and var level ? $"{level}" : "";
        Part("btn-power").Active = isOpen;
        Before = _shown;
        ShowCount(Count, offersVideo);
        if (!OffersVideo)
            return;
        Part("video_play_splash").Active = true;
        Later(SplashSeconds, () => Part("video_play_splash").Active = false);
    }

    /// <summary>Goes back to the count from before the last change, until <see cref="ShowPurchase"/> reveals the new one.</summary>
    public void HoldCount()
    {
        Stop(nameof(SetPowerPurchaseParticle));
        ShowCount(_shown == Count ? Before : _shown, offersVideo: false);
    }

    /// <summary>Keeps the count from before a purchase for a moment, then reveals the new one with a burst.</summary>
    public void ShowPurchase(float delay = PurchaseDelay)
    {
        if (!IsRunning)
        {
            Show();
            return;
        }
        HoldCount();
        Start(nameof(SetPowerPurchaseParticle), SetPowerPurchaseParticle(delay));
    }

    public void ShowArmed(bool isArmed)
    {
        if (ArmedRays.Active == isArmed)
            return;
        ArmedRays.Active = isArmed;
        Object.RestartTween(isArmed ? "arm" : "disarm", below: true);
    }

    /// <summary>Shows the button in grey, because another power is armed.</summary>
    public void Dim(bool isDimmed)
    {
        if (IsDimmed == isDimmed)
            return;
        IsDimmed = isDimmed;
        foreach (string part in (string[])["btn-power", "power-img", "power-count-bg", "power-count-plus"])
            Part(part).Get<Image>()!.Greyness = isDimmed ? 1 : 0;
    }

    /// <summary>Shakes the "+" of a power of which none is left.</summary>
    public void ShowEmpty() => Part("power-count-plus").PunchScale(new Vector3(0.4f), 0.4f);

    private SceneObject Part(string name) => Object.FindBelow(name)!;

    private void ShowCount(int count, bool offersVideo)
    {
        bool isOpen = IsUnlocked;
        Part("power-count-bg").Active = isOpen && count > 0;
        Part("power-count-plus").Active = isOpen && count < 1 && !offersVideo;
        Part("watch-video-icon").Active = isOpen && count < 1 && offersVideo;
        var label = Part("count").Get<Label>()!;
        label.Text = $"{count}";
        if (count != _shown && label.IsRunning)
            label.Bump();
        _shown = count;
    }

    private IEnumerator<Wait> SetPowerPurchaseParticle(float delay)
    {
        yield return Wait.Seconds(delay);
        ParticleSpawner.ParticlePool.Spawn("power_purchase_ingame", place: Part("power-count-bg").Position with { Z = -10 });
        Object.PlaySound("Power_Display_Sound_2");
        yield return Wait.Seconds(RevealSeconds);
        ShowCount(Count, offersVideo: false);
    }
}
