using Tundrelle.Engine.Binding;
using Tundrelle.Engine.Visuals;
using Tundrelle.Game.Level.Documents;
using Tundrelle.Game.Level.Reading;

namespace Tundrelle.Game.Board.Elements.Shared.LargeObjects;

/// <summary>What birds, cakes, big bombs and cones share: they claim cells, candies fall past them, and they leave one after another.</summary>
public abstract class LargeElement<T> : Element where T : LargeObject
{
    protected const float FlightSeconds = 0.5f;

    /// <summary>The width of a goal's icon, in units of the board.</summary>
    private const float IconSize = 0.8f;

    private readonly List<T> _standing = [];
    private readonly Dictionary<CellPosition, T> _owners = [];

    /// <summary>Those that have not left yet, in the order of the level file.</summary>
    public IReadOnlyList<T> Standing => _standing;

    public override long State => _standing.Aggregate((long)_standing.Count, static (state, item) => state * 31 + item.State);

    /// <summary>The code of their cells.</summary>
    protected virtual CellCode Code => CellCode.Stone;

    protected virtual bool MayLeave => true;

    public override void Begin() => _standing.AddRange(Read());

    public override IReadOnlyList<BlockManager> WholeAt(BlockManager cell) => _standing.Find(item => item.Cells.Contains(cell))?.Cells ?? [];

    public override string? FindFault()
        => MayLeave && _standing.Find(static item => item.IsReady) is { } ready ? $"the finished {typeof(T).Name} at {ready.Footprint.Anchor} still stands" : null;

    public void Claim(CellClaims claims)
    {
        foreach (var item in _standing)
        {
            foreach (var position in item.Footprint.On(Level.Grid).Positions().Where(position => claims.Claim(this, position, Code)))
                _owners.TryAdd(position, item);
        }
    }

    /// <summary>Covers the claimed cells, once they exist.</summary>
    public void SetUp()
    {
        foreach (var (position, item) in _owners)
            item.Cells.Add(Board.CellAt(position.Row, position.Column)!);
        foreach (var item in _standing)
        {
            foreach (var cell in item.Cells)
            {
                Board.Lay(cell, MakeCover(item), Code, beneath: CellCode.Plain);
                Board.Rules.coveredCells.Add(cell);
            }
            if (!World.IsHeadless && item.Cells.Count > 0)
                item.View = MakeView(item);
        }
    }

    /// <summary>Plays the endings of those that are ready. The cascade waits for it.</summary>
    public IEnumerator<Wait> Release()
    {
        while (MayLeave && _standing.Find(static item => item.IsReady) is { } ready)
        {
            _standing.Remove(ready);
            yield return Board.Start(End(ready));
            Board.Pass.hasFreedCells = true;
        }
    }

    protected abstract IEnumerable<T> Read();

    protected virtual Cover MakeCover(T item) => new LargeCover();

    protected abstract SceneObject MakeView(T item);

    protected abstract IEnumerator<Wait> End(T item);

    /// <summary>Makes a template in the middle of an object's cells, as large as they allow.</summary>
    /// <param name="rows">With <paramref name="columns"/>, the cells that the template fills at scale 1.</param>
    protected SceneObject Spawn(T item, [NamesContent(ContentKind.Template)] string template, int rows, int columns)
    {
        var area = item.Footprint.On(Level.Grid);
        var view = World.Spawn(template, Board.CellAt(area.Anchor.Row, area.Anchor.Column)!._Block);
        view.LocalPosition = new Vector3(area.Columns - 1, 1 - area.Rows, 0) * GamePlay.ObjectBaseScale / 2;
        float scale = Math.Min((float)area.Rows / rows, (float)area.Columns / columns);
        view.LocalScale = new Vector3(scale, scale, 1);
        return view;
    }

    /// <summary>Gives an object's cells back to the candies.</summary>
    protected void Free(T item)
    {
        foreach (var cell in item.Cells)
        {
            Board.Uncover<LargeCover>(cell);
            Board.Rules.coveredCells.Remove(cell);
            Board.Work.LookAgain(cell);
        }
    }

    /// <summary>Brings a part of a view in front of the board and the HUD.</summary>
    protected SceneObject? Lift(SceneObject? part)
    {
        part?.SetParent(Board.Object);
        part?.SetLayerBelow(Layers.Flights);
        return part;
    }

    /// <summary>Flies a lifted part to the icon of its goal, where it vanishes.</summary>
    /// <param name="cells">How many cells wide it is at scale 1.</param>
    protected void FlyToGoal(SceneObject? part, LevelGoal goal, float cells)
    {
        if (part is null)
            return;
        float scale = IconSize / (cells * GamePlay.ObjectBaseScale);
        Board.Hud.AwaitAtGoals(FlightSeconds);
        part.ScaleTo(scale, FlightSeconds).Only(Axes.XY).Ease(Ease.InQuad);
        part.MoveTo(Board.Hud.PlaceOfGoal(goal), FlightSeconds).Only(Axes.XY).Ease(Ease.InBack, overshoot: 0.9f).OnEnd(() =>
        {
            Board.Goals.Show(goal);
            Board.Hud.HitGoal(goal);
            Board.SpawnEffect("objective collect1", part.Position);
            part.Destroy();
        });
    }

    protected void ShowEffect([NamesContent(ContentKind.Template, "ParticleSpawn/")] string effect, SceneObject? at)
    {
        if (at is not null)
            Board.SpawnEffect(effect, at.Position - Vector3.UnitZ);
    }
}
