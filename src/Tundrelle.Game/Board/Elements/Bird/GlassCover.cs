using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Elements.Bird;

/// <summary>One cell's pane of the glass over a bird. It has one layer or two.</summary>
/// <param name="fills">Candies may enter the cell as soon as the pane is gone, and not only when the bird is.</param>
public sealed class GlassCover(Bird bird, bool fills) : Cover
{
    public const int OneLayer = 35;
    public const int TwoLayers = 29;

    private const int Score = 750;

    /// <summary>A cell's sides, as the names of pictures count them. A corner has the number of the side before it, clockwise.</summary>
    private const int Up = 1, Right = 2, Down = 4, Left = 8;

    public override bool StopsSquares => true;

    public override void Peel(in Hit hit)
    {
        Board.AddScore(Score);
        Board.PlayClip("GlassBreakSound", limit: true);
        ShowEffect("glass break");
        bird.View?.Get<BirdView>()!.Startle();
        if (Cell._BlockType == TwoLayers)
        {
            Cell._BlockType = CellCode.Stone;
            View?.Find("frost")!.Active = false;
            View?.Find("crack")!.Active = true;
            View?.PunchScale(new Vector3(0.12f, 0.12f, 0), 0.3f, vibrations: 3);
            return;
        }
        Board.SetBlockType(Cell);
        bird.Panes--;
        if (fills)
            Board.Rules.coveredCells.Remove(Cell);
        // Beside the gap no rims meet any more.
        HideCorners(Cell._UpAdjacentBlock, Right, Down);
        HideCorners(Cell._RightAdjacentBlock, Down, Left);
        HideCorners(Cell._DownAdjacentBlock, Left, Up);
        HideCorners(Cell._LeftAdjacentBlock, Up, Right);
    }

    private static void HideCorners(BlockManager? neighbour, int first, int second)
    {
        if (neighbour?.Cover is not GlassCover { View: { } view })
            return;
        view.Find($"corner{first}")!.Active = false;
        view.Find($"corner{second}")!.Active = false;
    }

    protected override SceneObject MakeView()
    {
        var view = Spawn("Prefabs/GamePlay/princess_glass");
        int joined = Side(Cell._UpAdjacentBlock, Up) + Side(Cell._RightAdjacentBlock, Right) + Side(Cell._DownAdjacentBlock, Down) + Side(Cell._LeftAdjacentBlock, Left);
        view.Get<Sprite>()!.PictureName = $"bird_glass_{joined}";
        var frost = view.Find("frost")!;
        frost.Active = Cell._BlockType == TwoLayers;
        foreach (int side in (int[])[Up, Right, Down, Left])
            frost.Find($"rime{side}")!.Active = (joined & side) == 0;
        ShowCorner(Up, Right, Cell._RightUpperAdjacentBlock);
        ShowCorner(Right, Down, Cell._RightDownAdjacentBlock);
        ShowCorner(Down, Left, Cell._LeftDownAdjacentBlock);
        ShowCorner(Left, Up, Cell._LeftUpperAdjacentBlock);
        return view;

        // The pane has a rim on the sides where the bird's glass ends.
        int Side(BlockManager? neighbour, int side) => HasGlass(neighbour) ? side : 0;

        // The rims of two neighbours meet in this cell's corner.
        void ShowCorner(int side, int next, BlockManager? between)
            => view.Find($"corner{side}")!.Active = (joined & side) > 0 && (joined & next) > 0 && !HasGlass(between);
    }

    private bool HasGlass(BlockManager? cell) => cell is not null && bird.Cells.Contains(cell);
}
