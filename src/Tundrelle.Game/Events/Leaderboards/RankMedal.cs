using System.Globalization;
using Tundrelle.Engine.Text;
using Tundrelle.Engine.Ui;

namespace Tundrelle.Game.Events.Leaderboards;

/// <summary>Shows a rank on its medal. A rank without a prize has only its number.</summary>
public sealed class RankMedal : Component
{
    public Image? picture { get; set; }

    public Label? number { get; set; }

    public Label? bareNumber { get; set; }

    public void Show(int rank)
    {
        bool hasMedal = rank <= Ranks.LastWithPrize;
        (picture!.Object.Active, bareNumber!.Object.Active) = (hasMedal, !hasMedal);
        picture.PictureName = $"leaderboards/medal_{(rank is >= 1 and <= Ranks.LastWithMedal ? rank : Ranks.LastWithMedal + 1)}";
        number!.Text = bareNumber.Text = rank.ToString(CultureInfo.InvariantCulture);
    }
}
