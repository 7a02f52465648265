using Tundrelle.Engine.Binding;

namespace Tundrelle.Game.Board.Elements.Shared.Collectors;

/// <summary>What all collectors have in common: the fullest one is served first, and copies of what it takes fly into it.</summary>
public abstract class CollectorElement<T> : Element where T : CollectorPiece
{
    protected const float FlightSeconds = 0.5f;

    /// <summary>Each flight in a cascade step takes this much longer than the last, so they arrive one by one.</summary>
    private const float Stagger = 0.05f;

    /// <summary>For a computer player: one unit for a collector.</summary>
    private const int UnitWorth = 5;

    private readonly List<T> _full = [];
    private readonly List<T> _splashed = [];
    private float _delayForMixer;

    public override void BeginPass()
    {
        _delayForMixer = 0;
        _splashed.Clear();
    }

    public override string? FindFault()
        => !Board.Outcome.gameComplete && _full.Exists(static piece => piece.Cell is not null) ? $"a full {typeof(T).Name} has not gone off" : null;

    /// <summary>Can it be fed where it stands?</summary>
    protected virtual bool IsOpen(BlockManager cell) => true;

    /// <summary>The collector that needs least, the oldest of equals; null when none takes any more.</summary>
    /// <param name="color">Null for any.</param>
    protected T? Fullest(int? color)
    {
        T? best = null;
        foreach (var cell in Board.Cells)
        {
            if (cell._Candy is { Piece: T { IsFull: false } piece } candy && (color is null || candy.Color == color) && IsOpen(cell)
                && (best is null || (piece.Needed, piece.Serial).CompareTo((best.Needed, best.Serial)) < 0))
            {
                best = piece;
            }
        }
        return best;
    }

    /// <summary>What this many of the fullest collectors need; null when there are fewer.</summary>
    protected int? NeedOf(int pieces)
    {
        var needs = Board.Cells.Select(static cell => cell._Candy?.Piece).OfType<T>().Where(static piece => !piece.IsFull).Select(static piece => piece.Needed).Order().Take(pieces).ToList();
        return needs.Count == pieces ? needs.Sum() : null;
    }

    /// <summary>Shares units out, the fullest collector first. What none takes is lost.</summary>
    /// <param name="launch">Starts the flight to a collector, given the units that it has taken.</param>
    protected void Share(int? color, int units, Action<T, int> launch)
    {
        while (units > 0 && Fullest(color) is { } piece)
        {
            int taken = piece.Take(units);
            units -= taken;
            if (piece.IsFull)
                OnFull(piece);
            launch(piece, taken);
        }
    }

    protected virtual void OnFull(T piece) => _full.Add(piece);

    /// <summary>The collectors that have become full since the last call and are still on the board, in that order.</summary>
    protected List<(T Piece, BlockManager Cell)> TakeFull()
    {
        List<(T, BlockManager)> full = [];
        foreach (var piece in _full)
        {
            if (piece.Cell is { } cell)
                full.Add((piece, cell));
        }
        _full.Clear();
        return full;
    }

    /// <summary>Flies a picture from a cell into a collector, which may fall meanwhile. Only for show.</summary>
    protected void Fly([NamesContent(ContentKind.Picture)] string picture, BlockManager from, T to, float seconds, Action? arrived = null)
        => Board.Flights.Follow(Board.Flights.Copy(picture, from._Block.Position),
            () => to.Candy.Piece == to ? to.Candy.Object.Position : null, seconds, arrived);

    protected float NextFlightSeconds()
    {
        float seconds = FlightSeconds + _delayForMixer;
        _delayForMixer += Stagger;
        return seconds;
    }

    /// <summary>True for the first arrival at a collector in a cascade step.</summary>
    protected bool Splashes(T piece)
    {
        if (_splashed.Contains(piece) || piece.Candy.Piece != piece)
            return false;
        _splashed.Add(piece);
        return true;
    }

    /// <summary>What a plain candy is worth to a computer player when one of these takes its colour.</summary>
    protected int WorthAsFood(BlockManager cell) => cell._Candy is { IsPlain: true } candy && Fullest(candy.Color) is not null ? UnitWorth : 0;
}
