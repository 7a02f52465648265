using Tundrelle.Engine.Visuals;

namespace Tundrelle.Game.Board.Elements.Bird;

/// <summary>One cell's pane of the glass over a bird. It has one layer or two.</summary>
/// <param name="fills">Candies may enter the cell as soon as the pane is gone, and not only when the bird is.</param>
public sealed class GlassCover(Bird bird, bool fills) : Cover
{
    public const int OneLayer = 35;
    public const int TwoLayers = 29;

    private const int Score = 750;

    /// <summary>Up, right, down and left, as the names of pictures count them.</summary>
    private static readonly int[] s_sides = [1, 2, 4, 8];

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
        (Cell._UpAdjacentBlock?.Cover as GlassCover)?.HideCorners(2, 4);
        (Cell._RightAdjacentBlock?.Cover as GlassCover)?.HideCorners(4, 8);
        (Cell._DownAdjacentBlock?.Cover as GlassCover)?.HideCorners(8, 1);
        (Cell._LeftAdjacentBlock?.Cover as GlassCover)?.HideCorners(1, 2);
    }

    private void HideCorners(int first, int second)
    {
        View?.Find($"corner{first}")!.Active = false;
        View?.Find($"corner{second}")!.Active = false;
    }

    protected override SceneObject MakeView()
    {
        var view = Spawn("Prefabs/GamePlay/princess_glass");
        int sides = Joins(Cell._UpAdjacentBlock, 1) + Joins(Cell._RightAdjacentBlock, 2) + Joins(Cell._DownAdjacentBlock, 4) + Joins(Cell._LeftAdjacentBlock, 8);
        view.Get<Sprite>()!.PictureName = $"bird_glass_{sides}";
        var frost = view.Find("frost")!;
        frost.Active = Cell._BlockType == TwoLayers;
        foreach (int side in s_sides)
            frost.Find($"rime{side}")!.Active = (sides & side) == 0;
        ShowCorner(1, 2, Cell._RightUpperAdjacentBlock);
        ShowCorner(2, 4, Cell._RightDownAdjacentBlock);
        ShowCorner(4, 8, Cell._LeftDownAdjacentBlock);
        ShowCorner(8, 1, Cell._LeftUpperAdjacentBlock);
        return view;

        // The pane has a rim on the sides where the bird's glass ends.
        int Joins(BlockManager? neighbour, int side) => neighbour is not null && bird.Cells.Contains(neighbour) ? side : 0;

        // The rims of two neighbours meet in this cell's corner.
        void ShowCorner(int side, int next, BlockManager? between)
            => view.Find($"corner{side}")!.Active = (sides & side) > 0 && (sides & next) > 0 && Joins(between, 1) == 0;
    }
}
