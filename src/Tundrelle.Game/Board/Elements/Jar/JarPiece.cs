using Tundrelle.Game.Board.Elements.Shared.Collectors;

namespace Tundrelle.Game.Board.Elements.Jar;

/// <summary>A pretzel jar. Its candy keeps a hidden colour, and counts for it when the jar leaves.</summary>
public sealed class JarPiece(int count) : CollectorPiece(count)
{
    protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/pretzelJar");
}
