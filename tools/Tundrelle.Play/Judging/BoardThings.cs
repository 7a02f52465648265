using Tundrelle.Game.Board;
using Tundrelle.Game.Board.Cells;
using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Elements.Cage;
using Tundrelle.Game.Board.Elements.CandyBag;
using Tundrelle.Game.Board.Elements.Counter;
using Tundrelle.Game.Board.Elements.Filler;
using Tundrelle.Game.Board.Elements.Fridge;
using Tundrelle.Game.Board.Elements.Frog;
using Tundrelle.Game.Board.Elements.Painter;
using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Board.Elements.Shared.BuriedObjects;
using Tundrelle.Game.Board.Elements.Shared.LargeObjects;
using Tundrelle.Game.Board.Elements.Shared.MarkedCandies;
using Tundrelle.Game.Board.Elements.SmallYeti;
using Tundrelle.Game.Board.Elements.Stick;

namespace Tundrelle.Play.Judging;

/// <summary>All things besides candies that are on a board at one moment, and how far each is worn down.</summary>
internal sealed class BoardThings
{
    private readonly Layers[] _layers;

    /// <summary>By identity, so that a new one from the top is not a change to the old ones.</summary>
    private readonly Dictionary<object, long> _states = new(ReferenceEqualityComparer.Instance);

    private BoardThings(GamePlay board)
    {
        _layers = new Layers[board.TotalRowCount * board.TotalColumnCount];
        int at = 0;
        foreach (var cell in board.Cells)
            _layers[at++] = Read(cell);
        foreach (var element in board.Elements.Present)
        {
            if (StateOf(element) is { } state)
                _states[element] = state;
        }
    }

    public static BoardThings On(GamePlay board) => new(board);

    /// <summary>What is on a cell, for the eye. The default stands for a candy alone.</summary>
    public static (Type? Ground, Type? Piece, bool HasJelly, bool IsSpecial) Seen(BlockManager cell) => (
        cell.Cover?.GetType() ?? (cell.StoneLayers > 0 || cell._BlockType.IsWired ? typeof(CellCode) : null),
        cell._Candy?.Piece?.GetType(), cell.JellyLayers > 0, cell._Candy is { IsPlain: false });

    /// <summary>The kinds of which a thing has since been hit or has left, in the order of their names.</summary>
    public IReadOnlyList<string> ChangedIn(BoardThings later)
    {
        var kinds = new SortedSet<string>(StringComparer.Ordinal);
        for (int i = 0; i < _layers.Length; i++)
        {
            var (was, now) = (_layers[i], later._layers[i]);
            if (was == now)
                continue;
            if (was.Jelly > 0 && now.Jelly != was.Jelly)
                kinds.Add("jelly");
            if (was.Walnut > 0 && now.Walnut != was.Walnut)
                kinds.Add("walnut");
            if (was.IsWired && !now.IsWired)
                kinds.Add("wire");
        }
        foreach (var (thing, was) in _states)
        {
            if (!later._states.TryGetValue(thing, out long now) || now != was && !HasClosed(thing))
                kinds.Add(thing.GetType().Name);
        }
        return [.. kinds];
    }

    /// <summary>Notes what lies over a cell and stands on it.</summary>
    /// <returns>The layers of the cell itself.</returns>
    private Layers Read(BlockManager cell)
    {
        if (cell._BlockType.IsGap)
            return default;
        for (var cover = cell.Cover; cover is not null; cover = cover.Under)
        {
            // These covers count only through their elements.
            if (cover is not (LargeCover or BuriedCover))
                _states[cover] = cover.State << 8 | cell._BlockType.Value;
        }
        if (cell._Candy?.Piece is { } piece)
            _states[piece] = StateOf(piece);
        return cell.Cover is null ? new(cell.JellyLayers, cell.StoneLayers, cell._BlockType.IsWired) : new(cell.JellyLayers, 0, false);
    }

    /// <summary>An opened cage closes again by itself.</summary>
    private static bool HasClosed(object thing) => thing is CagePiece { IsOpen: false };

    /// <summary>Pieces that change by themselves as the moves pass count only when they leave.</summary>
    private static long StateOf(Piece piece) => piece switch
    {
        CounterPiece or FillerPiece or FridgePiece or FrogPiece or PainterPiece or NumberedPiece => 0,
        CandyBagPiece bag => bag.Health,
        SmallYetiPiece yeti => yeti.Health,
        _ => piece.State,
    };

    private static long? StateOf(Element element) => element switch
    {
        BossElement boss => (long)Math.Round(boss.Health * 1000),
        RingElement or BuriedElement or StickElement => element.State,
        _ => null,
    };

    private readonly record struct Layers(int Jelly, int Walnut, bool IsWired);
}
