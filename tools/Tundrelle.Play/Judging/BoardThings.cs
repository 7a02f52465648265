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
    /// <summary>By identity, so that a new one from the top is no change of the old ones.</summary>
    private readonly Dictionary<object, (string Kind, long State)> _things = [];

    private BoardThings(GamePlay board)
    {
        foreach (var cell in board.Cells)
        {
            if (!cell._BlockType.IsGap)
                Add(cell);
        }
        foreach (var element in board.Elements.Present)
        {
            if (StateOf(element) is { } state)
                Add(element, state);
        }
    }

    public static BoardThings On(GamePlay board) => new(board);

    /// <summary>What is on a cell, for the eye: empty for a candy alone.</summary>
    public static string Seen(BlockManager cell)
    {
        string ground = cell.Cover?.GetType().Name ?? (cell.StoneLayers > 0 ? "walnut" : cell._BlockType.IsWired ? "wire" : "");
        string special = cell._Candy is { } candy && (candy.Piece is not null || !candy.IsPlain) ? candy.Piece?.GetType().Name ?? "special" : "";
        return $"{ground}{special}{(cell.JellyLayers > 0 ? "jelly" : "")}";
    }

    /// <summary>The kinds of which a thing has since been hit or has left, in the order of their names.</summary>
    public IReadOnlyList<string> ChangedIn(BoardThings later) =>
    [
        .. _things.Where(thing => !later._things.TryGetValue(thing.Key, out var now) || now.State != thing.Value.State && !HasClosed(thing.Key))
            .Select(static thing => thing.Value.Kind).Distinct().Order(StringComparer.Ordinal),
    ];

    private void Add(BlockManager cell)
    {
        if (cell.JellyLayers > 0)
            _things[(cell, "jelly")] = ("jelly", cell.JellyLayers);
        if (cell.Cover is null && cell.StoneLayers > 0)
            _things[(cell, "walnut")] = ("walnut", cell.StoneLayers);
        if (cell.Cover is null && cell._BlockType.IsWired)
            _things[(cell, "wire")] = ("wire", 1);
        for (var cover = cell.Cover; cover is not null; cover = cover.Under)
        {
            // The element of these stands for them.
            if (cover is not (LargeCover or BuriedCover))
                Add(cover, cover.State << 8 | cell._BlockType.Value);
        }
        if (cell._Candy?.Piece is { } piece)
            Add(piece, StateOf(piece));
    }

    private void Add(object thing, long state) => _things[thing] = (thing.GetType().Name, state);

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
}
