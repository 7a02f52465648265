using Tundrelle.Game.Board.Elements.Balloon;
using Tundrelle.Game.Board.Elements.Licorice;
using Tundrelle.Game.Board.Elements.Tray;
using Tundrelle.Game.Board.Elements.Wafer;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Elements.Shared.Hazards;

/// <summary>
/// Turns an open cell into a hazard by its number: 0 empty, 1 to 12 walnuts, 13 to 15 wire, 16 to 19 jelly, 20 and 28 licorice,
/// 21 to 26 balloons, 27 a tray, 29 to 34 wafers. Balloons and licorice leave the cell its jelly; the others replace it.
/// </summary>
public static class HazardTable
{
    private const int SingleLicorice = 20;
    private const int FirstBalloon = 21;
    private const int IceTray = 27;
    private const int DoubleLicorice = 28;
    private const int FirstWafer = 29;

    private const float AppearSeconds = 0.3f;

    /// <summary>The cell's new code by the hazard's number; null where it stays.</summary>
    private static readonly CellCode?[] s_codes =
    [
        47, 9, 10, 11, 12, 13, 14, 27, 28, 29, 30, 31, 32, 39, 40, 41, 42, 43, 44, 45,
        null, 35, 34, 33, 17, 16, 15, 48, null, 53, 54, 55, 56, 57, 58,
    ];

    /// <summary>The cell that a hazard leaves; null for licorice, which only changes the candy.</summary>
    internal static CellCode? CodeOf(int kind) => s_codes[kind];

    /// <summary>Lays a hazard on an open cell. Wire and licorice need a candy and do nothing without one. A number that the source lacks changes no layer.</summary>
    public static void Apply(GamePlay board, BlockManager cell, int kind, HazardSource source)
    {
        if (!cell._BlockType.IsPlayable)
            return;
        int known = source == HazardSource.Counter ? s_codes.Length : FirstWafer;
        var code = kind >= 0 && kind < known ? s_codes[kind] : null;
        if (code is { StartsWithCandy: false } && (kind, source) is not (IceTray, HazardSource.Surprise))
            TakeCandy(board, cell);
        else if (source != HazardSource.Mole)
            GiveCandy(board, cell);

        var (jelly, stone) = (cell.JellyLayers, cell.StoneLayers);
        if (code is { } laid)
            Lay(board, cell, kind, laid, source);
        else if (kind is SingleLicorice or DoubleLicorice && cell._Candy is { } candy)
            MakeLicorice(board, candy, isTwoLayered: kind == DoubleLicorice);
        board.Goals.Add(Objective.Jelly, cell.JellyLayers - jelly);
        board.Goals.Add(Objective.Stone, cell.StoneLayers - stone);
        board.Work.LookAgain(cell);
    }

    /// <summary>Puts a new candy on a cell that has none.</summary>
    public static Candy GiveCandy(GamePlay board, BlockManager cell)
    {
        if (cell._Candy is { } present)
            return present;
        var candy = board.GetNewCandy();
        candy.Object.LocalPosition = cell._Block.LocalPosition with { Z = 0 };
        (cell._Candy, cell._BlockType) = (candy, cell._BlockType.Filled);
        return candy;
    }

    /// <summary>Makes the picture in front of a cell's candy spring up.</summary>
    public static void ShowArrival(BlockManager cell)
    {
        if (cell._BlockOuterSprite?.Object is not { Active: true } cover)
            return;
        cover.StopTweens();
        (cover.LocalScale, cover.LocalAngle) = (new Vector3(0.3f, 0.3f, 1), 0);
        cover.ScaleTo(1, AppearSeconds).Ease(Ease.OutBack);
    }

    private static void TakeCandy(GamePlay board, BlockManager cell)
    {
        if (cell._Candy is { } candy)
            board.Remove(cell, candy);
    }

    private static void MakeLicorice(GamePlay board, Candy candy, bool isTwoLayered)
    {
        board.Elements.Get<LicoriceElement>().GenerateObjectBreak(candy, isTwoLayered);
        if (!isTwoLayered)
            board.Goals.RaiseTarget(LicoriceElement.Order);
    }

    private static void Lay(GamePlay board, BlockManager cell, int kind, CellCode code, HazardSource source)
    {
        if (code.IsWired && cell._Candy is null)
            return;
        if (kind >= FirstWafer)
            board.Elements.Get<WaferElement>().Lay(cell, code);
        else if (kind is >= FirstBalloon and < IceTray)
            board.Elements.Get<BalloonElement>().Lay(cell, code, isOwed: source != HazardSource.Mole);
        else if (kind == IceTray)
            board.Elements.Get<TrayElement>().LayTray(cell);
        else
            cell._BlockType = cell._Candy is null ? code.Emptied : code;
        if (code.IsWired)
            cell._Candy!.Object.LocalScale = new Vector3(0.85f, 0.85f, 1);
        if (!code.IsPlayable)
            cell._Candy?.Count = 0;
        cell.Show();
        ShowArrival(cell);
    }
}
