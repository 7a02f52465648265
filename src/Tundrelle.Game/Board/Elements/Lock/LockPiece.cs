using Tundrelle.Game.Board.Elements.Shared.Collectors;

namespace Tundrelle.Game.Board.Elements.Lock;

/// <summary>A lock. It cracks further with each quarter of its keys.</summary>
public sealed class LockPiece(int count) : CollectorPiece(count)
{
    protected override SceneObject MakeView() => Spawn($"Prefabs/GamePlay/Candy_{Candy.Color}_lock");
}
