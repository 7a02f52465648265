using Tundrelle.Game.Ads.House.Catalogue;
using Tundrelle.Game.Ui.Layout;

namespace Tundrelle.Game.Ads.House.Widgets;

/// <summary>Shows a row of other games under a window's panel if the catalogue is complete, and fits the panel into the room above.</summary>
public sealed class MoreGamesShelf : Component
{
    public SceneObject moreGamesContainer { get; set; } = null!;

    /// <summary>The part of the window that the row leaves free.</summary>
    public SceneObject Room { get; set; } = null!;

    protected override void OnFirstFrame()
    {
        if (!HouseAdSettings.IsOn || !SpotAdController.instance.IsSpotAdAvailable)
            return;
        moreGamesContainer.Active = true;
        if (Object.Parent?.Children.FirstOrDefault(static sibling => sibling.Get<FitInside>() is not null) is not { } panel)
            return;
        // The fitter listens to its parent from the moment that it is enabled.
        var fitter = panel.Get<FitInside>()!;
        fitter.Enabled = false;
        panel.SetParent(Room, keepWorld: false);
        panel.Rect!.AnchoredPosition = Vector2.Zero;
        fitter.Enabled = true;
    }
}
