using Tundrelle.Engine.Outside;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;
using Tundrelle.Engine.Ui.Controls;
using Tundrelle.Game.Events.Leaderboards;

namespace Tundrelle.Game.Events.Outside;

/// <summary>Shows the prizes of the first three ranks on its children "Rank1" to "Rank3".</summary>
public sealed class GameOnPodium : Component
{
    private const string PaidByGame = "VENDOR";

    private string? _askedFor;

    /// <summary>The picture of the first prize; it has a <see cref="DownloadedImage"/>.</summary>
    public Image prizeImage { get; set; } = null!;

    private static GameOnController Model => GameOnController.Instance;

    protected override void OnFirstFrame() => Start(ShowUntilComplete());

    /// <summary>A client may deliver the prizes after the window has opened; their pictures come last.</summary>
    private IEnumerator<Wait> ShowUntilComplete()
    {
        SetTournamentRewards();
        while (Model.PrizeSpritesList.Count == 0)
        {
            yield return Wait.Seconds(1);
            SetTournamentRewards();
        }
    }

    private void SetTournamentRewards()
    {
        var prizes =
            from bundle in Model.prizeBundles
            where bundle.rankFrom is >= 1 and <= Ranks.LastWithMedal
            from id in bundle.prizeIds ?? []
            from prize in Model.prizeDetails
            where prize.prizeId == id
            select (bundle, prize);
        foreach (var (bundle, prize) in prizes)
        {
            bool isPaidByGame = prize.prizeInfoType == PaidByGame;
            bool isInGame = isPaidByGame && bundle is not { rankFrom: 1, rankTo: 1 };
            var place = Object.Find($"Rank{bundle.rankFrom}")!;
            place.Find("InGamePrize")!.Active = isInGame;
            place.Find("RealWorldPrize")!.Active = !isInGame;
            place.Find<Label>("PrizeTitle")!.Text = Label.Literal(prize.title);
            if (!isPaidByGame && bundle.rankFrom == 1)
                ShowPicture(prize.imageUrl);
        }
    }

    private void ShowPicture(string? imageUrl)
    {
        if (Model.PrizeSpritesList is [var first, ..])
        {
            prizeImage.Picture = first.PrizeSprite;
        }
        else if (imageUrl != _askedFor && Uri.TryCreate(imageUrl, UriKind.Absolute, out var address))
        {
            _askedFor = imageUrl;
            World.Web.Send(new WebRequest(address), answer =>
            {
                if (answer.IsSuccess && Model.PrizeSpritesList.Count == 0)
                    prizeImage.Live()?.Get<DownloadedImage>()!.Show(answer.Body);
            });
        }
    }
}
