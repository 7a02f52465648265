using System.Globalization;
using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Videos;
using Tundrelle.Game.Ads.Playback;
using Tundrelle.Game.Ui.Languages;

namespace Tundrelle.Game.Ads.House.Trailers;

/// <summary>Plays one trailer. It can be closed after a second, and asks before it is closed early.</summary>
public sealed class TrailerPlayer : FullScreenAd
{
    private const float CloseButtonDelay = 1;
    private const float EndFadeSeconds = 2;
    private const float PlayNowInterval = 5.1f;

    private string _storeId = "";
    private bool _isEscapeEnable;
    private int? _shownSeconds;

    public VideoPlayer thisVideoPlayer { get; set; } = null!;

    public Image VideoFillBar { get; set; } = null!;

    public Label TimerText { get; set; } = null!;

    public Image setGameIcon { get; set; } = null!;

    public Label setGameName { get; set; } = null!;

    public SceneObject ui_CancelButton { get; set; } = null!;

    public SceneObject ui_AskForClose { get; set; } = null!;

    /// <summary>The end overlay, which takes over from the close button.</summary>
    public SceneObject ui_CloseAnimation { get; set; } = null!;

    public SceneObject ui_PlayButton { get; set; } = null!;

    /// <summary>Stands in for the message popup, which would open behind the player.</summary>
    public SceneObject NoStorePage { get; set; } = null!;

    public bool isWatchVideoCompleted { get; private set; }

    public void Play(VideoDetailsForWSA video, byte[]? file, Picture? icon)
    {
        (_storeId, setGameName.Text) = (video.windowStoreId, Label.Literal(video.gameName));
        setGameIcon.Picture = icon ?? setGameIcon.Picture;
        thisVideoPlayer.Open(file);
        thisVideoPlayer.Play();
        Start(ShowCloseButton());
    }

    public override void Tick()
    {
        base.Tick();
        if (thisVideoPlayer.Length > 0)
            DisplayMessage();
    }

    [Bound]
    public void onCloseButtonClicked()
    {
        if (isWatchVideoCompleted)
        {
            Close();
            return;
        }
        thisVideoPlayer.Pause();
        ui_AskForClose.Active = true;
    }

    [Bound]
    public void onKeepWatchButtonClicked()
    {
        ui_AskForClose.Active = false;
        thisVideoPlayer.Play();
    }

    [Bound]
    public void onAskCloseButtonClicked() => Close();

    [Bound]
    public void onDownloadButtonClicked() => NoStorePage.Active = !World.Web.Open(StoreLink.OfProduct(_storeId));

    protected override void OnCreate()
    {
        thisVideoPlayer.Failed += Fail;
        thisVideoPlayer.Ended += () => Start(OnVideoPlayFinished());
    }

    protected override void OnEnable() => World.FocusChanged += OnFocusChanged;

    protected override void OnDisable() => World.FocusChanged -= OnFocusChanged;

    protected override void OnBackKey()
    {
        if (ui_AskForClose.Active)
            onKeepWatchButtonClicked();
        else if (_isEscapeEnable)
            onCloseButtonClicked();
    }

    private void DisplayMessage()
    {
        VideoFillBar.Fill = (float)(thisVideoPlayer.Time / thisVideoPlayer.Length);
        int seconds = (int)(thisVideoPlayer.Length - thisVideoPlayer.Time);
        if (seconds == _shownSeconds)
            return;
        _shownSeconds = seconds;
        string number = seconds.ToString(CultureInfo.InvariantCulture);
        TimerText.Text = seconds < 1 ? "" : LocaleManager.instance.currentLocale?.languageLocale == "EN" ? number + " seconds remaining" : number;
    }

    private IEnumerator<Wait> ShowCloseButton()
    {
        yield return Wait.RealSeconds(CloseButtonDelay);
        ui_CancelButton.Active = _isEscapeEnable = true;
    }

    private IEnumerator<Wait> OnVideoPlayFinished()
    {
        ui_CloseAnimation.Active = isWatchVideoCompleted = true;
        Reward();
        Start(PulsePlayButton());
        yield return Wait.RealSeconds(EndFadeSeconds);
        ui_CancelButton.Active = false;
    }

    private IEnumerator<Wait> PulsePlayButton()
    {
        while (true)
        {
            ui_PlayButton.RestartTween("SetButtonAnim");
            yield return Wait.RealSeconds(PlayNowInterval);
        }
    }

    private void OnFocusChanged(bool hasFocus)
    {
        if (!hasFocus)
            thisVideoPlayer.Pause();
        else if (!ui_AskForClose.Active)
            thisVideoPlayer.Play();
    }
}
