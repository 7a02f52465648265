using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Pictures;
using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Ui;
using Tundrelle.Game.Ui.Stack;

namespace Tundrelle.Game.Ads.House.Windows;

/// <summary>The question for a game of the catalogue. It stays open behind the browser.</summary>
public sealed class RedirectToStorePopup() : StoreQuestion(answerDelay: 0.3f, answerPause: 0.7f)
{
    public const string WindowName = "RedirectHouseAdPopup";

    private const float OpenDelay = 0.3f;

    /// <summary>Set it before the first frame.</summary>
    public string GameId { get; set; } = "";

    protected override Picture? Banner => SpotAdController.instance.ParentGameList.FirstOrDefault(game => game.GameId == GameId) is { } game
        ? SpotAdController.instance.LoadSpotAdBanner(game.BannerName) : null;

    /// <summary>Answers a click on a game with this popup or, offline, with the connection message.</summary>
    public static void AskFor(string gameId, Component widget, [NamesContent(ContentKind.Template, StackManager.Folder)] string window = WindowName)
        => GameUIController.instance.AnswerTap(widget, () =>
        {
            if (RequireInternet())
                Open(window)!.Get<RedirectToStorePopup>()!.GameId = gameId;
        }, OpenDelay);

    protected override void OpenStore() => SpotAdController.instance.RedirectToStore(GameId);
}
