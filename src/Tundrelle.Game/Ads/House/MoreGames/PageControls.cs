using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ui;

namespace Tundrelle.Game.Ads.House.MoreGames;

/// <summary>The dots under <see cref="IconPages"/>, and the arrows beside them.</summary>
public sealed class PageControls : Component
{
    private const float ArrowDelay = 0.3f;

    private readonly List<Image> _dots = [];

    public IconPages Pages { get; set; } = null!;

    /// <summary>The hidden dot that is copied for each page.</summary>
    public SceneObject Dummy { get; set; } = null!;

    public Picture? EnablePage { get; set; }

    public Picture? DisablePage { get; set; }

    /// <summary>Wide windows get arrows when there is more than one page.</summary>
    public bool HasArrows { get; set; }

    public bool ShowsSingleDot { get; set; }

    public Image Previous { get; set; } = null!;

    public Image Next { get; set; } = null!;

    public Picture? Navigation_EnableImage { get; set; }

    public Picture? Navigation_DisableImage { get; set; }

    [Bound]
    public void OnRightSwapClick() => GameUIController.instance.AnswerTap(this, () => Pages.TurnBy(1), ArrowDelay);

    [Bound]
    public void OnLeftSwapClick() => GameUIController.instance.AnswerTap(this, () => Pages.TurnBy(-1), ArrowDelay);

    public void Show(int page, int pages)
    {
        int dots = pages > 1 || ShowsSingleDot ? pages : 0;
        while (_dots.Count < dots)
        {
            var dot = Dummy.Clone(Dummy.Parent!);
            dot.Name = $"Page{_dots.Count}";
            _dots.Add(dot.Get<Image>()!);
        }
        foreach (var (index, dot) in _dots.Index())
            (dot.Object.Active, dot.Picture) = (index < dots, index == page ? EnablePage : DisablePage);
        Previous.Object.Active = Next.Object.Active = HasArrows && pages > 1 && World.View.IsLandscape;
        Previous.Picture = page > 0 ? Navigation_EnableImage : Navigation_DisableImage;
        Next.Picture = page + 1 < pages ? Navigation_EnableImage : Navigation_DisableImage;
    }
}
