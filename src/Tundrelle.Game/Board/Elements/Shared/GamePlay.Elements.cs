using Tundrelle.Game.Board.Elements;

namespace Tundrelle.Game.Board;

/// <summary>What the elements ask of the board.</summary>
public sealed partial class GamePlay
{
    private int _pieces;

    public ElementSet Elements => field ??= new(this);

    /// <summary>Makes a candy a board object, in place of whatever it was.</summary>
    /// <param name="look">With the colour, decides what the candy lines up with.</param>
    /// <param name="color">A new colour: 1 to 7, or 0 for any of the level's. Without one it keeps its own.</param>
    public T Dress<T>(Candy candy, T piece, CandyKind kind, CandyLook look = CandyLook.None, int? color = null) where T : Piece
    {
        candy.Undress();
        if (color is { } wanted)
            candy.Color = wanted == 0 ? World.Rules.Pick(Session.ColorComb) : wanted;
        (candy.Kind, candy.Look, candy.Piece) = (kind, look, piece);
        piece.Attach(this, candy, ++_pieces);
        return piece;
    }

    /// <summary>Makes a board object or special a plain candy of its colour, where it stands.</summary>
    public void Undress(Candy candy)
    {
        candy.Undress();
        candy.ShowPicture();
    }

    /// <summary>The pieces of a type that stand on the board, covered or not, in the order in which they were made.</summary>
    public List<T> All<T>() where T : Piece
    {
        var pieces = new List<T>();
        foreach (var cell in Cells)
        {
            if (cell._Candy?.Piece is T piece)
                pieces.Add(piece);
        }
        pieces.Sort(static (a, b) => a.Serial.CompareTo(b.Serial));
        return pieces;
    }

    public bool Has<T>() where T : Piece
    {
        foreach (var cell in Cells)
        {
            if (cell._Candy?.Piece is T)
                return true;
        }
        return false;
    }

    /// <summary>Lays a cover on a cell and gives the cell its code. The caller sees to the counts of jelly and walnuts.</summary>
    /// <param name="beneath">The code to return to; the cell's present one when none is given.</param>
    public T Lay<T>(BlockManager cell, T cover, CellCode code, CellCode? beneath = null) where T : Cover
    {
        cover.Attach(this, cell, beneath ?? cell._BlockType);
        cell._BlockType = code;
        cell.Show();
        return cover;
    }

    /// <summary>Takes the top cover off a cell, which gets back the code beneath it; a cell without one becomes plain.</summary>
    public void SetBlockType(BlockManager Block)
    {
        var cover = Block.Cover;
        cover?.View?.Destroy();
        Block._BlockType = cover?.Beneath ?? CellCode.Plain;
        Block.Cover = cover?.Under;
        Block.Show();
        cover?.OnRemoved();
    }

    /// <summary>Takes a cover of this type off a cell, with whatever has come to lie on it.</summary>
    public void Uncover<T>(BlockManager cell) where T : Cover
    {
        while (cell.Find<T>() is not null)
            SetBlockType(cell);
    }

    /// <summary>Runs stages that never wait.</summary>
    internal void RunAtOnce(Stage[] stages)
    {
        if (Elements.Any)
            Start(Run(stages));
    }

    /// <summary>Runs stages one after another and waits for each.</summary>
    /// <param name="asTurns">Each waits until nothing else moves candies, and has the board to itself.</param>
    internal IEnumerator<Wait> Run(Stage[] stages, bool asTurns = false)
    {
        foreach (var stage in stages)
        {
            if (stage.IsFor(this))
                return RunPresent(stages, asTurns);
        }
        return Wait.Nothing;
    }

    private IEnumerator<Wait> RunPresent(Stage[] stages, bool asTurns)
    {
        foreach (var stage in stages)
        {
            if (!stage.IsFor(this))
                continue;
            while (asTurns && Pending.IsMoving)
                yield return Wait.NextFrame;
            if (stage.Run(this) is { } routine)
                yield return Start(asTurns ? Pending.Holding(routine) : routine);
        }
    }
}
