using Tundrelle.Game.Board.Display;
using Tundrelle.Game.Board.Elements.Jam;

namespace Tundrelle.Game.Board.Elements.JamSource;

/// <summary>A pot that never breaks. Jam spreads from it as from any jam, even when all other jam is cleared.</summary>
public sealed class JamSourceElement : Element
{
    public override IEnumerable<int> CellCodes => [2];

    /// <summary>The spreading is the jam's turn, so the jam joins the board too.</summary>
    public override void Begin() => Board.Elements.Get<JamElement>();

    public override void Place(BlockManager cell) => Board.Lay(cell, new Pot(), cell._BlockType);

    private sealed class Pot : SpreadingCover
    {
        public override void Peel(in Hit hit) => Animate("hit");

        protected override SceneObject MakeView() => Spawn("Prefabs/GamePlay/cocolateFactory").Idling();
    }
}
