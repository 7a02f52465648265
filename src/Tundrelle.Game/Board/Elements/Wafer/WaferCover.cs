using Tundrelle.Game.Board.Damage;

namespace Tundrelle.Game.Board.Elements.Wafer;

/// <summary>The outer layer of a wafer; a common walnut is left when it breaks.</summary>
public sealed class WaferCover : Cover
{
    private static readonly StoneBreak s_break = new("wafer_ThreeLater", "wallnutBreakThreeLayer", IsLoud: true);

    public override string Picture => "TripleStoneBlock_T";

    public override bool FillsCell => true;

    public override int StoneLayers(CellCode code) => 1 + base.StoneLayers(code);

    public override void Peel(in Hit hit)
    {
        var before = Cell._BlockType;
        Board.SetBlockType(Cell);
        Board.BreakStone(Cell, before, s_break);
    }
}
