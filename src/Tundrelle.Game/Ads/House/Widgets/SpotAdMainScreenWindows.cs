using Tundrelle.Engine.Ui;
using Tundrelle.Game.Ads.House.Catalogue;

namespace Tundrelle.Game.Ads.House.Widgets;

/// <summary>Three icons of the built-in list; each showing has the next three.</summary>
public sealed class SpotAdMainScreenWindows : Component
{
    public Image Icon1 { get; set; } = null!;

    public Image Icon2 { get; set; } = null!;

    public Image Icon3 { get; set; } = null!;

    protected override void OnFirstFrame()
    {
        if (SpotAdController.instance is not { IsSpotAdAvailable: true, SpotAdDataList_Local: [_, ..] games } catalogue)
            return;
        foreach (var icon in (Image[])[Icon1, Icon2, Icon3])
            icon.Picture = catalogue.LoadSpotAdIcon_Resource(games[Rotation.Take("IconChnage_Count", games.Count)].IconName);
    }
}
