using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Raises the sorting order of an effect's text above other texts on the board.</summary>
public sealed class s_setsortingorder : Component
{
    public bool isGamePlayParticle { get; set; }

    protected override void OnFirstFrame() => Get<Label>()?.SortingOrder = isGamePlayParticle ? 3 : 1;
}
