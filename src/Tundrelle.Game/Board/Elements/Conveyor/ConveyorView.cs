namespace Tundrelle.Game.Board.Elements.Conveyor;

/// <summary>Draws the conveyors of a board and sends a wave of light along them, one after another.</summary>
internal sealed class ConveyorView : Decoration
{
    private const float RestSeconds = 1;

    public void Show(GamePlay board, List<Belt> belts)
    {
        var tiles = new Dictionary<BlockManager, BeltTile>();
        foreach (var belt in belts.Where(static belt => Array.Exists(belt.Cells, static cell => cell._BlockType.HasGround)))
        {
            // A line that the level lists twice is drawn once.
            belt.View = belts.Find(other => other.IsRow == belt.IsRow && other.Line == belt.Line)!.View ?? BeltView.Make(board, belt, tiles);
        }
        if (belts.Select(static belt => belt.View).OfType<BeltView>().ToList() is { Count: > 0 } views)
            Start(Run(views));
    }

    private IEnumerator<Wait> Run(List<BeltView> views)
    {
        while (true)
        {
            foreach (var view in views)
            {
                yield return Start(view.Wave());
                yield return Wait.Seconds(RestSeconds);
            }
        }
    }
}
