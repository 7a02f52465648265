namespace Tundrelle.Game.Board.Elements.Snow;

/// <summary>Snow on one cell: nothing under it matches, moves or takes damage until its last layer is gone.</summary>
/// <param name="appearsAfter">Seconds until it shows, so that snow seems to spread from where it landed.</param>
public sealed class SnowCover(int layers, float appearsAfter = 0) : Cover
{
    /// <summary>Layers left.</summary>
    public int curruntLayer { get; private set; } = layers;

    /// <summary>The snow is clear: what it lies on shows through.</summary>
    public override string Picture => Under?.Picture ?? LayerPictures.Over(Beneath);

    public override long State => curruntLayer;

    public override void Peel(in Hit hit) => TakeLayer();

    /// <summary>Takes one layer off; the last one gives the cell its former code back.</summary>
    internal void TakeLayer()
    {
        curruntLayer = Board.Forced.SnowBreaksWhole ? 0 : curruntLayer - 1;
        Board.Elements.Get<SnowElement>().ShowCrack(Cell, curruntLayer);
        if (curruntLayer > 0)
        {
            View?.Get<SnowView>()!.Crack(curruntLayer);
            return;
        }
        Board.SetBlockType(Cell);
        Board.Work.LookAgain(Cell);
    }

    /// <summary>Gives the snow on a cell, if there is any, a border on each side where the sheet ends.</summary>
    internal static void ShowEdges(BlockManager cell) => cell.Find<SnowCover>()?.View?.Get<SnowView>()!.ShowBorders(
        top: Ends(cell._UpAdjacentBlock), right: Ends(cell._RightAdjacentBlock),
        bottom: Ends(cell._DownAdjacentBlock), left: Ends(cell._LeftAdjacentBlock));

    protected internal override void OnRemoved() => Cell._AdjacentBlocks.ForEach(ShowEdges);

    protected override SceneObject MakeView()
    {
        var view = Spawn("Prefabs/GamePlay/SnowObject");
        view.Get<SnowView>()!.Appear(appearsAfter);
        return view;
    }

    private static bool Ends(BlockManager? neighbour) => neighbour?.Find<SnowCover>() is null;
}
