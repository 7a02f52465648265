using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House.Windows;

/// <summary>A popup that shows a game's banner and asks before the browser opens its store page.</summary>
public abstract class StoreQuestion : Popup
{
    private const float AnswerDelay = 0.3f;
    private const float AnswerPause = 0.7f;

    /// <summary>Null keeps the template's picture.</summary>
    protected abstract Picture? Banner { get; }

    [Bound]
    public void OnYesButtonClick() => Answer(() =>
    {
        if (RequireInternet())
            OpenStore();
    }, AnswerDelay, AnswerPause);

    [Bound]
    public void OnLaterButtonClick() => Answer(Close, AnswerDelay, AnswerPause);

    protected abstract void OpenStore();

    protected override void OnFirstFrame()
    {
        if (Banner is { } banner)
            Object.FindBelow("img-banner")!.Get<Image>()!.Picture = banner;
    }
}
