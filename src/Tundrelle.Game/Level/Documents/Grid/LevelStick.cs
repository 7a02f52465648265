namespace Tundrelle.Game.Level.Documents;

/// <summary>A stick between two neighbouring cells.</summary>
/// <param name="Count">The hits that a breakable stick takes; 0 for one that cannot be broken.</param>
public sealed record LevelStick(CellPosition First, CellPosition Second, bool IsBreakable, int Count)
{
    internal static LevelStick Read(LevelSource stick)
    {
        var first = stick.RequiredCell("Block1Row", "Block1Col");
        var second = stick.RequiredCell("Block2Row", "Block2Col");
        if (Math.Abs(first.Row - second.Row) + Math.Abs(first.Column - second.Column) != 1)
            throw stick.Fault("its two cells are not neighbours");
        bool isBreakable = stick.RequiredFlag("IsBreakable");
        return new(first, second, isBreakable, isBreakable ? stick.Number("Count", 0) ?? 0 : 0);
    }

    internal void Write(LevelTarget stick)
    {
        stick.Number("Block1Row", First.Row);
        stick.Number("Block1Col", First.Column);
        stick.Number("Block2Row", Second.Row);
        stick.Number("Block2Col", Second.Column);
        stick.Flag("IsBreakable", IsBreakable);
        if (IsBreakable)
            stick.Number("Count", Count);
    }
}
