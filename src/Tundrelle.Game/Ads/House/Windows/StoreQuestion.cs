using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House.Windows;

/// <summary>A popup that shows a game's banner and asks before the browser opens its store page.</summary>
/// <param name="answerDelay">Seconds from a click to its action.</param>
/// <param name="answerPause">Seconds for which a click closes the input gate.</param>
public abstract class StoreQuestion(float answerDelay, float answerPause) : Popup
{
    /// <summary>Null keeps the template's picture.</summary>
    protected abstract Picture? Banner { get; }

    [Bound]
    public void OnYesButtonClick() => Answer(() =>
    {
        if (RequireInternet())
            OpenStore();
    }, answerDelay, answerPause);

    [Bound]
    public void OnLaterButtonClick() => Answer(Close, answerDelay, answerPause);

    protected abstract void OpenStore();

    protected override void OnFirstFrame()
    {
        if (Banner is { } banner)
            Object.FindBelow("img-banner")!.Get<Image>()!.Picture = banner;
    }
}
