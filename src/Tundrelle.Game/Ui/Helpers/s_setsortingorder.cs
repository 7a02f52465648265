using Tundrelle.Engine.Text;

namespace Tundrelle.Game.Ui.Helpers;

/// <summary>Raises the sorting order of an effect's text above other texts on the board.</summary>
[Dormant("no template has it")]
public sealed class s_setsortingorder : Component
{
    public bool isGamePlayParticle { get; set; }

    protected override void OnFirstFrame() => Get<Label>()?.SortingOrder = isGamePlayParticle ? 3 : 1;
}
