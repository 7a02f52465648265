using Tundrelle.Game.Board.Damage;

namespace Tundrelle.Game.Board.Elements.BigCounter;

/// <summary>Two layers of chocolate. They have the codes of walnuts and count as such, but the cell keeps what lies under them.</summary>
public sealed class MegaBlastCover : Cover
{
    private static readonly StoneBreak s_half = StoneBreak.Half with { Particle = "megaBlast-single_layer" };
    private static readonly StoneBreak s_full = StoneBreak.Full with { Particle = "megaBlast-double_layer" };

    private int _layers = 2;

    public override string Picture => _layers == 2 ? "MegaBlast2" : "MegaBlast1";

    public override bool FillsCell => true;

    public override int StoneLayers(CellCode code) => _layers + base.StoneLayers(code);

    public override void Peel(in Hit hit)
    {
        var before = Cell._BlockType;
        if (--_layers > 0)
            Cell._BlockType = before.AfterHit;
        else
            Board.SetBlockType(Cell);
        Board.BreakStone(Cell, before, _layers > 0 ? s_half : s_full);
    }
}
