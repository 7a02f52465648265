using Tundrelle.Game.Board.Elements;
using Tundrelle.Game.Board.Numbers;
using Tundrelle.Game.Level.Documents;

namespace Tundrelle.Game.Board.Gravity.Top;

/// <summary>
/// What enters from the top in place of plain candies. Moves and long cascades queue the level's entries, goals force
/// theirs to the front, and each new candy becomes the first queued thing that may enter at its cell.
/// </summary>
public sealed class TopQueue(GamePlay board)
{
    /// <summary>As many as the largest board has cells. A level file may name any count, and more would take all memory or never let the board rest.</summary>
    private const int MostAtOnce = LevelGrid.MaxSide * LevelGrid.MaxSide;

    private readonly List<TopSlot> _slots = [];
    private readonly List<TopSlot> _due = [];

    /// <summary>The kinds that have entered in this move and may not again.</summary>
    private readonly List<int> _doneForMove = [];

    /// <summary>The kinds whose cascade length this move has reached.</summary>
    private readonly List<int> _calledByCascade = [];

    /// <summary>The kind of each piece that a bunch still owes in this move.</summary>
    private readonly Queue<int> _bunch = new();

    public IReadOnlyList<TopSlot> Slots => _slots;

    internal long State => _slots.Aggregate((long)_due.Count, static (state, slot) => state * 31 + slot.Left);

    /// <summary>The first entry of a kind.</summary>
    public TopSlot? Find(int kind)
    {
        foreach (var slot in _slots)
        {
            if (slot.Kind == kind)
                return slot;
        }
        return null;
    }

    public TopSlot Add(TopEntry entry)
    {
        _slots.Add(new TopSlot(entry));
        return _slots[^1];
    }

    public bool IsQueued(int kind) => Find(kind) is { } slot && _due.Contains(slot);

    /// <summary>Queues one more of a kind, before all others. Does nothing for a kind that the level lacks.</summary>
    public void PushFront(int kind)
    {
        if (Find(kind) is { } slot)
            _due.Insert(0, slot);
    }

    /// <summary>Queues a kind first, unless it is queued somewhere.</summary>
    public void AddAtFront(int kind)
    {
        if (!IsQueued(kind))
            PushFront(kind);
    }

    /// <summary>Makes a kind the first, whether it was queued or not.</summary>
    public void MoveToFront(int kind)
    {
        if (Find(kind) is { } slot)
            _due.Remove(slot);
        PushFront(kind);
    }

    /// <summary>The count that the next piece of a kind carries.</summary>
    public int NextCount(int kind) => Find(kind) is { Counts: { IsEmpty: false } counts } ? counts.Take() : CountList.Usual;

    /// <summary>Queues the entries whose interval is due at the coming move.</summary>
    internal void Schedule()
    {
        if (_due.Count == 0 && _slots.TrueForAll(static slot => slot.Left == 0))
            _slots.Clear();
        foreach (var slot in _slots)
        {
            if (!_due.Contains(slot) && !slot.Has(TopRule.NotByMoves) && slot.Intervals.TakeIfDue(board.Counters.MovesMade + 1))
                QueueBatch(slot);
        }
    }

    /// <summary>Queues the entries that a cascade of this length calls in.</summary>
    public void OnCascade(int steps)
    {
        foreach (int kind in Sequence.CascadeDrops)
        {
            if (steps <= 0 || CascadeLength(kind) != steps)
                continue;
            _calledByCascade.Add(kind);
            foreach (var slot in _slots)
            {
                if (slot.Kind == kind && !_due.Contains(slot))
                    QueueBatch(slot);
            }
        }
    }

    internal void BeginMove() => _calledByCascade.RemoveAll(static kind => Sequence.DropsOfOneMove.Contains(kind));

    internal void BeginTurn()
    {
        _doneForMove.Clear();
        _calledByCascade.Clear();
        _bunch.Clear();
    }

    /// <summary>Decides what a new candy becomes.</summary>
    internal void FromTopCandySelection(TopArrival arrival)
    {
        board.Elements.Do(Sequence.TopForcing, arrival);
        if (_bunch.TryDequeue(out int kind))
        {
            ElementOf(kind)!.Enter(arrival, kind);
        }
        else if (_due.Count > 0)
        {
            board.Elements.Do(Sequence.TopPreferences, arrival);
            Scan(arrival);
        }
    }

    private void Scan(TopArrival arrival)
    {
        for (int at = 0; at < _due.Count; at++)
        {
            var slot = _due[at];
            if (slot.Left == 0)
            {
                _due.RemoveAt(at--);
            }
            else if (slot.Left > 0 && !_doneForMove.Contains(slot.Kind) && Use(slot, arrival))
            {
                if (BatchOf(slot) <= 1)
                    _doneForMove.Add(slot.Kind);
                slot.Left--;
                _due.RemoveAt(at);
                return;
            }
        }
    }

    /// <summary>False when the entry is passed over and stays queued. An entry that cannot make anything is used up too.</summary>
    private bool Use(TopSlot slot, TopArrival arrival)
    {
        int kind = slot.Kind;
        if (slot.Has(TopRule.ByCascade) && !_calledByCascade.Contains(kind))
            return false;
        var counts = Find(kind)!.Counts;
        if (ElementOf(kind) is not { } element || slot.Has(TopRule.NeedsCount) && counts.IsEmpty)
            return true;
        if (!element.MayEnter(arrival, kind))
            return false;
        for (int more = slot.Has(TopRule.Bunch) ? Math.Min(counts.Take(), MostAtOnce) - 1 : 0; more > 0; more--)
            _bunch.Enqueue(kind);
        element.Enter(arrival, kind);
        return true;
    }

    /// <summary>After how many steps of a cascade a kind is queued; 0 for never. That is the interval of its last entry, if it has just one.</summary>
    private int CascadeLength(int kind)
    {
        int length = 0;
        foreach (var slot in _slots)
        {
            if (slot.Kind == kind)
                length = slot.Entry.Intervals is [var only] ? only : 0;
        }
        return length;
    }

    private void QueueBatch(TopSlot slot) => _due.AddRange(Enumerable.Repeat(slot, Math.Clamp(BatchOf(slot), 0, Math.Clamp(slot.Left, 1, MostAtOnce))));

    private int BatchOf(TopSlot slot) => slot.Has(TopRule.Several) && Find(slot.Kind) is { Counts: { IsEmpty: false } counts } ? counts.Current : 1;

    private Element? ElementOf(int kind) => Catalogue.OfTopKind(kind) is var index and >= 0 ? board.Elements.Get(index) : null;
}
