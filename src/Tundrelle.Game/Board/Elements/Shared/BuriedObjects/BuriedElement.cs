using Tundrelle.Game.Board.Elements.Shared.Bosses;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;

namespace Tundrelle.Game.Board.Elements.Shared.BuriedObjects;

/// <summary>What rockets and worms share: their cells, their covers, and how they come free.</summary>
public abstract class BuriedElement : Element
{
    /// <summary>The code with which their cells begin.</summary>
    public const int DoubleJelly = 42;

    private const int Shapes = 4;

    private readonly List<Buried> _lying = [];
    private readonly HashSet<CellPosition> _claimed = [];

    /// <summary>Those that are not released yet, in the order of the level file.</summary>
    [Dormant("only tests look at it")]
    public IReadOnlyList<Buried> Lying => _lying;

    public override long State => _lying.Count;

    protected abstract IEnumerable<FlippableObject> Placed { get; }

    /// <summary>A candy that stands on one shrinks to this scale, so as not to hide it.</summary>
    protected virtual float CandySize => 0.66f;

    /// <summary>The boss that is there to be hit or healed, or null.</summary>
    protected BossElement? Opponent
        => !Board.Outcome.IsDecided && BossElement.Of(Board) is { IsFighting: true } boss ? boss : null;

    public override IReadOnlyList<BlockManager> WholeAt(BlockManager cell) => _lying.Find(buried => buried.Cells.Contains(cell))?.Cells ?? [];

    /// <summary>Does one that is not released yet lie under this cell?</summary>
    public bool LiesUnder(BlockManager cell) => _lying.Exists(buried => buried.Cells.Contains(cell));

    public void Claim(CellClaims claims)
    {
        foreach (var cell in Placed.SelectMany(item => Buried.CellsOf(item.Place, Level.Grid)))
        {
            if (claims.Claim(this, cell, DoubleJelly))
                _claimed.Add(cell);
        }
    }

    public void Bury()
    {
        foreach (var (place, isFlipped) in Placed)
        {
            CellPosition[] positions = [.. Buried.CellsOf(place, Level.Grid)];
            if (positions.Length == 0)
                continue;
            var buried = new Buried([.. positions.Select(at => Board.CellAt(at.Row, at.Column)!)], Buried.SizeOf(place).Rows > 1, isFlipped);
            _lying.Add(buried);
            for (int i = 0; i < positions.Length; i++)
            {
                if (_claimed.Remove(positions[i]))
                    buried.Covers.Add(LayCover(buried, i));
            }
            if (!World.IsHeadless)
                buried.View = MakeView(buried);
        }
    }

    /// <summary>Some random lines for a soak run.</summary>
    protected static Placement[] AnyLines(LevelGrid grid, Chance chance) => [.. AnyPlaces(grid, chance, Shapes, most: 4)];

    protected abstract BuriedCover LayCover(Buried buried, int index);

    /// <summary>Makes its view in the ground, turned as it lies.</summary>
    protected abstract SceneObject Spawn(Buried buried, SceneObject parent);

    /// <summary>Takes the first one that has come free out of the ground.</summary>
    protected Buried? TakeFree()
    {
        if (_lying.Find(static buried => buried.IsFree) is not { } free)
            return null;
        _lying.Remove(free);
        free.View?.Destroy();
        foreach (var cover in free.Covers)
            cover.Lift();
        return free;
    }

    private SceneObject MakeView(Buried buried)
    {
        var first = buried.Cells[0]._Block;
        var view = Spawn(buried, first);
        view.LocalPosition = (buried.Cells[^1]._Block.LocalPosition - first.LocalPosition) / 2 + new Vector3(0, 0, 0.01f);
        view.Add<BuriedView>().Watch(Board, buried.Cells, CandySize);
        return view;
    }
}
