using Tundrelle.Game.Board.Elements.Shared.Collectors;

namespace Tundrelle.Game.Board.Elements.Mixer;

/// <summary>A mixer. While it bursts its candy is a plain one, which counts for its colour but flies to no goal.</summary>
public sealed class MixerPiece(int count) : CollectorPiece(count)
{
    public override bool Flies => false;

    protected override SceneObject MakeView() => Spawn($"Prefabs/GamePlay/Candy_{Candy.Color}_Blast");
}
