using Tundrelle.Engine.Pictures;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Ads.House.MoreGames;

/// <summary>The large banner and the name of the selected game.</summary>
public sealed class Showcase : Component
{
    public Image Banner { get; set; } = null!;

    public Label GameName { get; set; } = null!;

    /// <summary>Stands in for a missing banner.</summary>
    public Picture? Blank { get; set; }

    public void Show(string name, Picture? banner)
    {
        (GameName.Text, Banner.Picture) = (Label.Literal(name), banner ?? Blank);
        Banner.Object.RestartTween("change");
    }
}
